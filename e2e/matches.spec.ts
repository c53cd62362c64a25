/*
 * Runs two signed-in members side by side: one publishes a result, and the other, who had the
 * ladder open beforehand, must see the new points and the score.
 */
import { expect } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

test('one player publishes a result, and the other sees it and gets the points', async ({
  page,
  browser,
  baseURL,
}) => {
  // A page made by the browser gets its own context, so the two sign-ins don't replace each other.
  const other = await browser.newPage({ baseURL });
  await signIn(other, 'adult@club.example');
  await other.getByRole('tab', { name: 'Matches' }).click();
  await other.getByRole('button', { name: 'Ladder' }).click();
  const rank = other.locator('club-match-ladder li').filter({ hasText: 'Priya Nair' });
  const points = rank.locator('.money');
  // Read before the result is published, so the test needs no fixed starting score: 40 points, for
  // example, would have to become 50.
  const before = Number(await points.textContent());

  await signIn(page);
  await page.getByRole('tab', { name: 'Matches' }).click();
  await page.getByRole('button', { name: 'Morning singles' }).click();
  await page.getByRole('button', { name: 'Publish Result' }).click();
  const result = page.locator('club-publishresult');
  await result.getByRole('button', { name: 'Priya Nair' }).click();
  await result.getByRole('button', { name: 'Publish' }).click();
  await expectToast(page, 'Result published successfully');
  await expect(page.getByRole('button', { name: 'Ladder' })).toBeVisible();

  await other.getByRole('button', { name: 'Points' }).click();
  await expect(points).toHaveText(`${before + 10}`);
  await other.getByRole('button', { name: 'Result' }).click();
  const match = other.getByRole('button', { name: 'Morning singles' });
  await expect(match).toHaveAccessibleName(/Sam 0 Priya won 6/);
});
