/*
 * Pays for the same term in two ways and follows its record in the database. By card, the record
 * stays due after a declined try and becomes paid after the second. By bank transfer, it waits for
 * verification. The page is awaited before each read of the database, because such a read doesn't
 * retry.
 */
import { expect, type Page } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { signIn } from './members.ts';
import { walk } from './walk.ts';

const { parentClub, riverside, mia } = demoKeys;
const session = 'Junior Tennis, Red';
/**
 * The member's own record of the term, whose payment status both walks compare.
 */
const place = `Member/${parentClub}/${riverside}/${mia}/Session/-DemoSession02Red000`;

/** From the home screen to the ways to pay for Mia's term, with the discount for siblings. */
async function choosePayment(page: Page): Promise<void> {
  await signIn(page);
  await page.getByRole('button', { name: `Mia Hartley ${session}` }).click();
  await page.locator('club-session-detials-dashboard').getByRole('button', { name: 'Pay' }).click();
  const selection = page.locator('club-payment');
  await selection.getByRole('checkbox', { name: `${session} Mia Hartley` }).check();
  // Makes sure that the ticked term has entered the total before going on.
  await expect(selection.getByText('£75.60')).toBeVisible();
  await selection.getByRole('button', { name: 'Continue' }).click();
}

walk('a term is paid by card, at the second try', async ({ page, platform }) => {
  await choosePayment(page);
  await page.getByRole('button', { name: 'UK Credit' }).click();
  // Paying by this card adds £1.68 to the £75.60 of the selection.
  await page.getByRole('button', { name: 'Pay £77.28' }).click();

  const cardPage = page.frameLocator('dialog iframe');
  await cardPage.getByRole('button', { name: 'is declined' }).click();
  await cardPage.getByRole('button', { name: 'Pay £77.28' }).click();
  await expect(cardPage.getByRole('alert')).toContainText('declined');
  // A declined card must leave the term unpaid. The alert above shows that the answer has arrived.
  expect(platform.database.read(place)).toMatchObject({ AmountPayStatus: 'Due' });
  // The second try uses the same open dialog, so the payment doesn't have to be chosen again.
  await cardPage.getByRole('button', { name: 'pays', exact: true }).click();
  await cardPage.getByRole('button', { name: 'Pay £77.28' }).click();
  await expect(cardPage.getByRole('button', { name: 'Pay £77.28' })).toBeHidden();
  await page.getByRole('button', { name: 'Close' }).click();

  const paid = page.getByRole('button', { name: `Mia Hartley ${session}` });
  await expect(paid).toContainText('Paid');
  // The record has the price of the term without the card's £1.68, as a text and without the final
  // zero.
  expect(platform.database.read(place)).toMatchObject({
    AmountPayStatus: 'Paid',
    AmountPaid: '75.6',
  });
});

walk('a term paid by bank transfer waits for the club', async ({ page, platform }) => {
  await choosePayment(page);
  await page.getByLabel('Bank transfer').check();
  await page.getByRole('button', { name: 'Pay £75.60' }).click();
  const transfer = page.locator('club-pay-through-bacs');
  await expect(transfer.getByText('00-00-00')).toBeVisible();
  await transfer.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Yes, I have already paid' }).click();

  await expect(page.getByText('BACS payment successfully done, Thank you')).toBeVisible();
  await page.getByRole('button', { name: `Mia Hartley ${session}` }).click();
  await expect(page.getByRole('button', { name: 'Payment Details' })).toBeVisible();
  // The member's word that the money was sent doesn't make the term paid.
  expect(platform.database.read(place)).toMatchObject({ AmountPayStatus: 'Pending Verification' });
});
