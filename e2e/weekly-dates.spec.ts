/*
 * Books single dates of a weekly session for a child, once to pay later and once to pay by card.
 * Both tests sign in and let `choose` tick the dates, then check the price before booking and the
 * state of the booked places after it.
 */
import { expect, type Page } from '@playwright/test';
import { payByCard } from './card-page.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

/** Opens a weekly session and selects its first available dates for a family member. */
async function choose(page: Page, session: string, member: string, dates: number): Promise<void> {
  await page.getByRole('tab', { name: 'Sessions' }).click();
  const list = page.locator('club-session-list');
  await list.getByPlaceholder('Search Sessions').fill(session);
  // The exact match skips longer names that merely contain this one.
  await list.getByText(session, { exact: true }).click();
  await page.getByLabel('Select Member').selectOption(member);
  // A ticked box is still enabled, so it keeps its position and `nth(1)` is the second available
  // date after the first is ticked.
  const open = page.getByRole('checkbox', { disabled: false });
  for (let date = 0; date < dates; date++) await open.nth(date).check();
}

test('a parent books two dates for a child, to be paid later', async ({ page }) => {
  await signIn(page);
  await choose(page, 'Cardio Tennis', 'Mia Hartley', 2);
  // Two dates at £8.50 each.
  await expect(page.locator('club-weeklysesdetails').getByText('£17.00')).toBeVisible();
  await page.getByRole('button', { name: 'Pay Later' }).click();

  const places = page.getByRole('button', { name: 'Mia Hartley Cardio Tennis' });
  // The list needs exactly two places, one for each date.
  await expect(places).toHaveText([/£8\.50\s*Pending/, /£8\.50\s*Pending/]);
});

test('a parent books a date and pays for it at once', async ({ page }) => {
  await signIn(page);
  await choose(page, 'Cardio Tennis', 'Mia Hartley', 1);
  await page.getByRole('button', { name: 'Pay Now' }).click();
  await expect(page.locator('club-payment')).toContainText(/Mia Hartley.*£8\.50/s);
  await page.getByRole('button', { name: 'Continue' }).click();
  // The card payment is 20p more than the £8.50 for the date.
  await page.getByRole('button', { name: 'Pay £8.70' }).click();
  await payByCard(page, '£8.70');

  const place = page.getByRole('button', { name: 'Mia Hartley Cardio Tennis' });
  await expect(place).toContainText('Paid');
});
