/*
 * Uses the keyboard for the deciding steps of two tasks, then checks where the focus lands. A lost
 * focus would leave a keyboard user without a place to go on from.
 */
import { expect } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

test('after sending a message with the keyboard, the member can write the next one', async ({
  page,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Chat' }).click();
  await page.getByRole('button', { name: /^Badminton Club/ }).click();
  const field = page.getByPlaceholder('Type a message');
  await field.fill('See you on Tuesday');
  await field.press('Tab');
  // This key goes to whatever has the focus, so the message is sent only if Tab moved from the
  // field to the send button.
  await page.keyboard.press('Enter');
  await expect(page.getByRole('log')).toContainText('See you on Tuesday');
  await expect(field).toBeFocused();
});

test('after cancelling a booking with the keyboard, the focus is at the start of the page', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/#/viewcourthistory');
  const bookings = page.locator('club-viewcourthistory').getByRole('listitem');
  // Pressing through a locator focuses that element first, so this test doesn't depend on the tab
  // order.
  await bookings.first().getByRole('button').press('Enter');
  await page.getByRole('button', { name: 'Cancel Booking' }).press('Enter');
  await page.getByRole('button', { name: 'Yes' }).press('Enter');
  await expectToast(page, 'Booking cancelled successfully');
  await expect(page.getByRole('heading', { name: 'Booking History' })).toBeFocused();
});
