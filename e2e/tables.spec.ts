import { expect, type Page } from '@playwright/test';
import { chooseDay } from './days.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

test('a member books a free table in the restaurant and finds it in the history', async ({
  page,
}) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Tables' }).click();
  const day = await chooseDay(page, /^(Mon|Tue|Wed|Thu)/); // when tables are free
  const slot = page.locator('club-slot-table').getByRole('button', { name: 'Free' }).first();
  const [table] = (await slot.getAttribute('aria-label'))!.split(', ');
  const date = day.split(' ').slice(1).join(' ');
  await slot.click();
  await page.getByRole('button', { name: 'Continue' }).click();
  // During the transition, both pages have a button with this name.
  const summary = page.locator('club-tblbookingdets');
  await summary.getByLabel('Note for the restaurant').fill('A high chair, please');
  await summary.getByRole('button', { name: 'Continue' }).click();
  await expectToast(page, 'Your table is booked.');
  await expect(summary).toHaveCount(0);

  await page.getByRole('tab', { name: 'Tables' }).click();
  await page.getByRole('button', { name: 'My bookings' }).click();
  const booking = page.getByRole('button', { name: date.padStart(6, '0') });
  await expect(booking.filter({ hasText: table })).toBeVisible();
});

test('a parent who only uses a school pays for a table', async ({ page }) => {
  await signIn(page, 'school@club.example');
  await page.getByRole('tab', { name: 'Tables' }).click();
  await chooseDay(page, /^(Fri|Sat|Sun)/); // when tables need a deposit
  await page.locator('club-slot-table').getByRole('button', { name: '£8.00' }).first().click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.locator('club-tblbookingdets').getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('radio', { name: 'Cash' }).check();
  await page.getByRole('button', { name: 'Pay £8.00' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expectToast(page, 'Your table is booked.');
});

async function openTable(page: Page, email?: string): Promise<void> {
  await signIn(page, email);
  await page.getByRole('tab', { name: 'Restaurant' }).click();
  await page.getByRole('button', { name: 'Window 1' }).click();
}

test('a table that one member books is immediately reserved for others', async ({
  page,
  browser,
  baseURL,
}) => {
  const other = await browser.newPage({ baseURL });
  await openTable(other, 'adult@club.example');
  await openTable(page);
  // Leaves out today, whose slots can end during the test, and tomorrow, which changes at midnight.
  const slot = page.getByRole('button', { name: /^(?!Today|Tomorrow).*, Free$/ }).first();
  const name = (await slot.getAttribute('aria-label'))!.replace(/Free$/, '');
  const same = other.getByRole('button', { name: new RegExp(`^${name}`) });
  await expect(same).toHaveText('Free');

  await slot.click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByRole('heading', { name: 'Your table is booked' })).toBeVisible();
  await expect(same).toHaveText('Reserved');
  await same.click();
  await expectToast(other, 'The slot is not available');
});
