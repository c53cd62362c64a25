/*
 * Makes the platform refuse reads under chosen paths, then lifts the refusal and checks that the
 * app recovers, both inside its pages and while it starts.
 */
import { expect } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

test('pages show their data again after refused reads', async ({ page, platform }) => {
  await signIn(page);
  const home = page.locator('club-sessions-section');
  const payments = page.locator('club-payment-status');
  await expect(home).toContainText('£84.00');

  platform.faults.set({ refuseReadsUnder: ['Member'] });
  await page.reload();
  await expect(home).toContainText("We can't reach the club");
  await page.getByRole('tab', { name: 'Payments' }).click();
  await expect(payments).toContainText("We can't reach the club");

  // An empty setting ends the refusals. Payments recovers through its button, and Home must
  // recover when its tab is opened, without a reload.
  platform.faults.set({});
  await payments.getByRole('button', { name: 'Try again' }).click();
  await expect(payments).toContainText('£84.00');
  await page.getByRole('tab', { name: 'Home' }).click();
  await expect(home).toContainText('£84.00');
});

test('the app still opens if its menu was refused at first', async ({ page, platform }) => {
  platform.faults.set({ refuseReadsUnder: ['TabConfig'] });
  // The wait starts before the page opens, or the log entry could be missed. It also ensures that
  // a read was really refused before the fault is lifted.
  const refused = page.waitForEvent('console', (log) => log.text().includes("the club's menu"));
  await page.goto('/');
  await refused;
  platform.faults.set({});
  await expect(page.getByLabel('Email')).toBeVisible();
});
