/*
 * Pays a child's bill by card with two numbers in turn: the first is declined and leaves no
 * charge, the second is accepted and marks the bill paid. Opening the same bill once more must
 * then lead to a question, which the test answers with No. The steps share one bill and one list
 * of charges, so their order matters.
 */
import { expect } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { chargesPath } from '../local-platform/services/cards/charge.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

const { parentClub, riverside, sam } = demoKeys;

test("a parent pays a child's bill by card, and is asked before paying it again", async ({
  page,
  platform,
}) => {
  // Reads the database anew at each call, so one function serves both checks. Before the first
  // charge there is nothing to read, and `{}` turns that into an empty list.
  const charges = () => Object.values(platform.database.read(chargesPath) ?? {});
  await signIn(page);
  const bill = page.getByRole('button', { name: /Mia Hartley Junior gym induction/ });
  await bill.click();
  await page.getByRole('button', { name: 'Pay £18.00' }).click();
  await page.getByRole('button', { name: 'Pay £18.20' }).click();
  await expect(page.getByLabel('Account holder name')).toHaveValue('Sam Hartley');
  await page.getByLabel('MM/YYYY').fill('12/2099');
  await page.getByLabel('CVV').fill('123');
  const [declined, pays] = ['2', '1'].map((digit) => digit.repeat(16)) as [string, string];
  await page.getByLabel('Card number').fill(declined);
  await page.getByRole('button', { name: 'Pay - £18.20' }).click();
  await expectToast(page, 'Your card was declined');
  expect(charges()).toEqual([]);

  await page.getByLabel('Card number').fill(pays);
  await page.getByRole('button', { name: 'Pay - £18.20' }).click();
  const state = `Bill/${parentClub}/${riverside}/${sam}/-DemoBill00000000001/IsPaid`;
  await expect.poll(() => platform.database.read(state)).toBe('Paid');

  // The bill stays due until the club's office has checked the payment.
  await bill.click();
  await page.getByRole('button', { name: 'Pay £18.00' }).click();
  await page.getByRole('button', { name: 'Pay £18.20' }).click();
  await expect(page.getByText('has already been paid')).toBeVisible();
  await page.getByRole('button', { name: 'No', exact: true }).click();
  // `toMatchObject` also compares the length of an array, so a second charge after No would fail
  // here.
  expect(charges()).toMatchObject([
    { amount: '18.20', description: 'Bill Payment for Mia Hartley by Sam Hartley' },
  ]);
});
