import { expect, type FrameLocator, type Page } from '@playwright/test';

/** The card service's page, which opens on top of the app. */
export function cardPage(page: Page): FrameLocator {
  return page.frameLocator('dialog iframe');
}

/** Pays with a test card that works, then goes back to the app. */
export async function payByCard(page: Page, amount: string): Promise<void> {
  const card = cardPage(page);
  await card.getByRole('button', { name: 'pays', exact: true }).click();
  await card.getByRole('button', { name: `Pay ${amount}` }).click();
  await expect(card.getByText(`${amount} paid`)).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
}
