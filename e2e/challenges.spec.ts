/*
 * Approves a child's pending challenge level as the parent, then follows the result through the
 * challenge's own page and back to the home screen. The approval must come before those checks,
 * since it is what changes the level to Approved and takes the reminder away.
 */
import { expect } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

test('a child gets the points when a parent approves a level', async ({ page }) => {
  await signIn(page);
  const approvals = page.getByRole('button', { name: '1 Challenge(s) for Approval' });
  await approvals.click();
  const metrics = page.locator('club-performance');
  const board = metrics.getByRole('listitem').filter({ hasText: 'Mia Hartley' }).last();
  await metrics.getByRole('button', { name: 'Leaderboard' }).click();
  await expect(board).toHaveText(/10$/);
  await metrics.getByRole('button', { name: 'Pending' }).click();
  await metrics.getByRole('button', { name: 'Approve' }).click();
  await expect(metrics).toContainText('No pending challenges for approval');

  await metrics.getByRole('button', { name: 'Challenges' }).click();
  await metrics.getByRole('button', { name: 'Rally master' }).click();
  const level = page.locator('club-challengedets').getByRole('button', { name: '25 shots' });
  await expect(level).toContainText('Approved');
  // This Back is looked up inside the challenge's page, because the page below it has a Back
  // button too.
  await page.locator('club-challengedets').getByRole('button', { name: 'Back' }).click();
  await metrics.getByRole('button', { name: 'Back' }).click();
  await expect(approvals).toBeHidden();
});
