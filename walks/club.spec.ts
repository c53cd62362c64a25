import { expect, type Page } from '@playwright/test';
import { signIn } from './members.ts';
import { walk } from './walk.ts';

/** The club's menu opens by itself and closes again, at moments that a busy machine shifts. */
async function choose(page: Page, entry: string): Promise<void> {
  const club = page.locator('club-vanue');
  await expect(async () => {
    const choice = club.getByRole('button', { name: entry });
    if (!(await choice.isVisible())) await club.getByRole('button', { name: 'Club menu' }).click();
    await choice.click({ timeout: 1000 });
  }).toPass();
}

walk('a member finds where the club plays', async ({ page }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Club', exact: true }).click();
  await choose(page, 'Where we play');
  const venues = page.locator('club-location').getByRole('listitem');
  await expect(venues).toHaveText(['Riverside', 'Park Lane', 'Meadow Pitches']);
  // The platform has found the second one meanwhile, and nobody the third.
  await expect(venues.locator('club-drawn-map')).toHaveCount(2);
  await page.getByRole('button', { name: 'Back' }).click();
  await choose(page, 'Book a court');
  await expect(page.getByRole('tab', { name: 'Courts' })).toHaveAttribute('aria-selected', 'true');
});
