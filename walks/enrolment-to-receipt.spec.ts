/*
 * Walks a parent from the list of sessions to a receipt, once by card and once by bank transfer.
 * Both walks share the enrolment and part at the choice of how to pay. They then open the same
 * place on the home screen and compare its payment details.
 */
import { expect, type Page } from '@playwright/test';
import { signIn } from './members.ts';
import { walk } from './walk.ts';

/**
 * The child and the session together name the place's button on the home screen, before and after
 * the payment.
 */
const place = 'Leo Hartley Junior Badminton';

/** Enrols a child, finds the place on the home screen, and goes on to the ways to pay for it. */
async function enrolAndPay(page: Page): Promise<void> {
  await signIn(page);
  await page.getByRole('tab', { name: 'Sessions' }).click();
  const list = page.locator('club-session-list');
  await list.getByLabel('Activity').selectOption('Badminton');
  await list.getByText('Junior Badminton').click();
  await page.getByRole('radio', { name: 'Leo Hartley' }).check();
  await page.getByRole('button', { name: 'Enrol Now' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();

  // Waits until the enrolment has reached the home screen, still at its full price.
  await expect(page.getByRole('button', { name: place })).toContainText('£72.00');
  await page.getByRole('button', { name: place }).click();
  await page.getByRole('button', { name: 'Pay £72.00' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
}

walk('a parent enrols a child, pays by card and has the receipt', async ({ page }) => {
  await enrolAndPay(page);
  // The card costs more than a transfer: £65.00, as in the walk below, and £0.72 of extra charges
  // make £65.72.
  await page.getByRole('button', { name: 'Pay £65.72' }).click();
  // The card's form is in a frame, which locators of the page itself don't search.
  const cardPage = page.frameLocator('dialog iframe');
  await cardPage.getByRole('button', { name: 'pays', exact: true }).click();
  await cardPage.getByRole('button', { name: 'Pay £65.72' }).click();
  // The button goes away when the payment is through. Closing the dialog earlier could interrupt
  // it.
  await expect(cardPage.getByRole('button', { name: 'Pay £65.72' })).toBeHidden();
  await page.getByRole('button', { name: 'Close' }).click();

  await expect(page.getByRole('button', { name: place })).toContainText('Paid');
  await page.getByRole('button', { name: place }).click();
  await expect(page.getByRole('button', { name: 'Remove' })).toBeHidden();
  await page.getByRole('button', { name: 'Payment Details' }).click();
  await expect(page.getByRole('dialog', { name: 'Payment Details' })).toBeVisible();
  const receipt = page.locator('club-payment-details-modal');
  await expect(receipt).toContainText('Completed');
  // The `s` flag lets the dots match line breaks too, so the texts may be on separate lines but
  // must come in this order.
  await expect(receipt).toContainText(/Junior Badminton.*Leo Hartley.*£72\.00/s);
  await expect(receipt).toContainText(/Extra Charges.*£0\.72.*Total Payment.*£65\.72/s);
});

walk('a parent enrols a child, and the bank transfer waits for the club', async ({ page }) => {
  await enrolAndPay(page);
  // Changes the amount from the card's £65.72 to £65.00, so it has to come before the button with
  // that price.
  await page.getByLabel('Bank transfer').check();
  await page.getByRole('button', { name: 'Pay £65.00' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Yes, I have already paid' }).click();

  await page.getByRole('button', { name: place }).click();
  await page.getByRole('button', { name: 'Payment Details' }).click();
  const receipt = page.locator('club-payment-details-modal');
  await expect(receipt).toContainText('Pending Verfication');
  await expect(receipt).toContainText(/Payment Mode.*BACS/s);
});
