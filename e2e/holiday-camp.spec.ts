/*
 * Books one camp for two children, pays for both places in cash and compares what the pages show
 * with what the database holds. The helper ends on the basket, so the test goes back before the
 * second booking. The stored places are read twice, after booking and after paying, because their
 * status has to change in both copies.
 */
import { expect, type Page } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

const { parentClub, riverside, leo, anastasia } = demoKeys;
const camp = '-DemoCamp1HalfTerm00';

/** Books the first sessions that are still available for the child. */
async function book(page: Page, child: string, sessions: number, price: string): Promise<void> {
  await page.locator('club-holiday-camp-list').getByText('Half-term Multisport').click();
  const details = page.locator('club-holiday-camp-details');
  await details.getByLabel('Select Member').selectOption(child);
  const open = details.getByRole('checkbox');
  // The index moves on with the loop, which relies on a checked box keeping its place in the list.
  // With two sessions, boxes 0 and 1 are checked.
  for (let session = 0; session < sessions; session++) await open.nth(session).check();
  await expect(details.getByText('Your Total')).toContainText(price);
  await details.getByRole('button', { name: 'Enrol' }).click();
}

test('a parent books camp days for two children and pays for both in cash', async ({
  page,
  platform,
}) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Camps' }).click();

  // Leo already has one day in the basket.
  await book(page, 'Leo Hartley', 2, '£35.00');
  const basket = page.locator('club-holiday-camp-basket-dashboard');
  // Two new days cost 35.00, and the day already in the basket brings Leo's row to 70.00. A plain
  // string also requires that the list has a single item here.
  await expect(basket.getByRole('listitem')).toContainText('£70.00');
  await basket.getByRole('button', { name: 'Back' }).click();
  await book(page, 'Anastasia-Rosalind Hartley-Featherstonehaugh', 3, '£55.00');
  await expect(basket.getByRole('listitem')).toContainText(['£70.00', '£55.00']);

  // A place is stored twice, under the camp and under the member. flatMap keeps a child's two
  // paths together, so the results come as Leo, Leo, Anastasia, Anastasia.
  const copies = [leo, anastasia].flatMap((child) => [
    `HolidayCamp/${parentClub}/${camp}/Member/${child}`,
    `Member/${parentClub}/${riverside}/${child}/HolidayCamp/${camp}`,
  ]);
  // A function, because the records must be read afresh after the payment.
  const places = () => copies.map((copy) => platform.database.read(copy));
  const due = { AmountPayStatus: 'Due', IsActive: true };
  const [ofLeo, ofAnastasia] = [
    { ...due, AmountDue: '70.00' },
    { ...due, AmountDue: '55.00' },
  ];
  expect(places()).toMatchObject([ofLeo, ofLeo, ofAnastasia, ofAnastasia]);

  await basket.getByRole('button', { name: 'Pay' }).first().click();
  const checkout = page.locator('club-holiday-camp-basket');
  await checkout.getByRole('checkbox').first().check();
  await checkout.getByRole('checkbox').last().check();
  // The rows add up to 125.00, but the checkout asks for 106.87. The pay button below must show
  // the same reduced sum.
  await expect(checkout.getByText('£106.87')).toBeVisible();
  await checkout.getByRole('button', { name: 'Continue' }).click();
  await page.getByLabel('Cash').check();
  await page.getByRole('button', { name: 'Pay £106.87' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();

  // The app opens a new home screen, which shows both places.
  for (const child of ['Leo Hartley', 'Hartley-Featherstonehaugh']) {
    const place = page.getByRole('button', { name: `${child} Half-term Multisport` });
    await expect(place).toContainText('Paid');
  }
  // The home screen already says Paid while the stored status still waits for verification.
  const checked = { AmountPayStatus: 'Pending Verification', AmountDue: '0' };
  expect(places()).toMatchObject([checked, checked, checked, checked]);
  await page.getByRole('tab', { name: 'Camps' }).click();
  await expect(page.getByRole('button', { name: 'Basket, 0 to pay' })).toBeVisible();
});
