import { expect, type Page } from '@playwright/test';

/**
 * Chooses the last day with this name for a court or a table. Without a name, this is the last day
 * that can be booked. It's never today, when all slots may have ended. Returns the day's name, such
 * as "Fri 5 Mar", because the last day changes at midnight.
 */
export async function chooseDay(page: Page, name?: string | RegExp): Promise<string> {
  const day = page.getByRole('group', { name: 'Day' }).getByRole('button', { name }).last();
  await day.click();
  await expect(day).toHaveAttribute('aria-pressed', 'true');
  return (await day.getAttribute('aria-label'))!;
}
