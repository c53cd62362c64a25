/*
 * Checks two pages that a signed-in member reads: court fees, which follow the chosen club, and
 * closing days, which follow the chosen financial year.
 */
import { expect } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

test('a member looks up what a court costs at each venue', async ({ page }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Fees', exact: true }).click();
  const fees = page.locator('club-activity-fees');
  await expect(fees.getByRole('row', { name: 'Clay court' })).toContainText('£11.00');
  await fees.getByLabel('Club').selectOption('Park Lane');
  await expect(fees.getByRole('row', { name: 'After 17:00' })).toContainText('£8.00');
});

test('a member sees when the club is closed, this year and the next', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/holiday');
  const closed = page.locator('club-holiday').getByRole('listitem');
  // Given an array, toHaveText wants exactly these items in this order, and it retries. The
  // shorter list after the click therefore also proves that the training day is gone.
  await expect(closed).toHaveText([/Summer repairs/, /Christmas/, /Coaches' training day/]);
  await page.getByRole('group', { name: 'Financial year' }).getByRole('button').last().click();
  await expect(closed).toHaveText([/Summer repairs/, /Christmas/]);
});
