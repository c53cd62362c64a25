/*
 * Books the first free table on a day early in the week, then looks for it among the member's
 * bookings. The table and the date aren't fixed: they are read from the page before the booking
 * and identify it afterwards.
 */
import { expect } from '@playwright/test';
import { signIn } from './members.ts';
import { walk } from './walk.ts';

walk(
  'a member books a free table of the restaurant, and finds it in the history',
  async ({ page }) => {
    await signIn(page);
    await page.getByRole('tab', { name: 'Tables' }).click();
    // Tables cost nothing at the beginning of the week. The last of these days is never today.
    const day = page
      .getByRole('group', { name: 'Day' })
      .getByRole('button', { name: /^(Mon|Tues|Wednes)day/ })
      .last();
    await day.click();
    // The slots belong to the selected day, so the selection has to be complete before one is
    // picked.
    await expect(day).toHaveAttribute('aria-pressed', 'true');
    const slot = page.locator('club-slot-table').getByRole('button', { name: 'Free' }).first();
    const [table] = (await slot.getAttribute('aria-label'))!.split(', ');
    // Drops the weekday: "Monday 5 May" becomes "5 May".
    const date = (await day.getAttribute('aria-label'))!.split(' ').slice(1).join(' ');
    await slot.click();
    await page.getByRole('button', { name: 'Continue' }).click();
    await page.getByLabel('For the restaurant').fill('A high chair, please');
    await page.getByRole('button', { name: 'Continue' }).click();
    await expect(page.getByText('Booking Successful!')).toBeVisible();

    await page.getByRole('tab', { name: 'Tables' }).click();
    await page.getByRole('button', { name: 'My bookings' }).click();
    // The history writes days with two digits: "5 May" is padded to "05 May", while "12 May"
    // already has six characters.
    const booking = page.getByRole('button', { name: date.padStart(6, '0') });
    await expect(booking.filter({ hasText: table })).toBeVisible();
  },
);
