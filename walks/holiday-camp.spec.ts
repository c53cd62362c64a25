/*
 * Books days of one camp for two children, then compares the basket, the database and the
 * checkout. The bookings build on each other: the basket already holds a day for Leo, and the
 * second child's days come after his.
 */
import { expect, type Page } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { signIn } from './members.ts';
import { walk } from './walk.ts';

const { parentClub, riverside, leo, anastasia } = demoKeys;

/** Puts the first sessions that somebody can still book into the basket. */
async function book(page: Page, child: string, sessions: number, price: string): Promise<void> {
  await page.locator('club-holiday-camp-list').getByText('Half-term Multisport').click();
  const camp = page.locator('club-holiday-camp-details');
  await camp.getByLabel('Select Member').selectOption(child);
  // This is looked up again at each use. `nth` counts from 0, so two sessions tick the boxes 0 and
  // 1.
  const open = camp.getByRole('checkbox');
  for (let session = 0; session < sessions; session++) await open.nth(session).check();
  await expect(camp.getByText('Your Total')).toContainText(price);
  await camp.getByRole('button', { name: 'Enrol' }).click();
}

walk('a parent books days of a camp for two children', async ({ page, platform }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Camps' }).click();

  // Leo has one day in the basket, to which this one comes.
  await book(page, 'Leo Hartley', 2, '£35.00');
  const basket = page.locator('club-holiday-camp-basket-dashboard');
  // A single text requires a single list item, so Leo's earlier day and the new ones must share
  // one entry: £35.00 and £35.00 make £70.00.
  await expect(basket.getByRole('listitem')).toContainText('£70.00');
  await page.getByRole('button', { name: 'Back' }).click();
  await book(page, 'Anastasia-Rosalind Hartley-Featherstonehaugh', 3, '£55.00');
  await expect(basket.getByRole('listitem')).toContainText(['£70.00', '£55.00']);

  for (const [child, due] of [
    [leo, '70.00'],
    [anastasia, '55.00'],
  ] as const) {
    const key = '-DemoCamp1HalfTerm00';
    const place = { AmountDue: due, AmountPayStatus: 'Due', IsActive: true };
    // A booking is stored twice, under the camp and under the member, and both copies must agree.
    for (const copy of [
      `HolidayCamp/${parentClub}/${key}/Member/${child}`,
      `Member/${parentClub}/${riverside}/${child}/HolidayCamp/${key}`,
    ]) {
      // Reads once, without waiting. The basket's texts are awaited first for this reason.
      expect(platform.database.read(copy)).toMatchObject(place);
    }
  }

  await basket.getByRole('button', { name: 'Pay' }).first().click();
  const checkout = page.locator('club-holiday-camp-basket');
  await checkout.getByRole('checkbox').first().check();
  await checkout.getByRole('checkbox').last().check();
  // Less than the plain sum of £70.00 and £55.00, which would be £125.00.
  await expect(checkout.getByText('£106.87')).toBeVisible();
});
