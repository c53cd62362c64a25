/*
 * Fills a wallet by card and then by converting loyalty points, and checks the balance after each
 * step against the one before.
 */
import { expect } from '@playwright/test';
import { payByCard } from './card-page.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

test('a parent fills the wallet by card and with loyalty points', async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: '640 Points' }).click();
  const wallet = page.locator('club-loyalty-profile');
  await expect(wallet).toContainText('£40.50');

  await wallet.getByRole('button', { name: 'Add Cash' }).click();
  await page.getByRole('radio', { name: 'Regular' }).check();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Pay £50.00' }).click();
  await payByCard(page, '£50.00');
  // £40.50 and the £50.00 from the card make £90.50, so this top-up brings a further £2.50.
  await expect(wallet).toContainText('£93.00');

  await wallet.getByRole('button', { name: 'Loyalty' }).click();
  await wallet.getByRole('button', { name: 'Convert' }).click();
  // The wallet has a Convert button of its own, so this one is looked up inside the conversion
  // element.
  await page.locator('club-convert-point').getByRole('button', { name: 'Convert' }).click();
  await expect(wallet.locator('club-loyalty-segment')).toHaveText(/^0 Points/);
  await wallet.getByRole('button', { name: 'Cash' }).click();
  // The 640 points become a penny each: £93.00 + £6.40 = £99.40.
  await expect(wallet).toContainText('£99.40');
});
