/*
 * Buys tickets for a child with a coupon, pays by card and then looks up the booking. The expected
 * totals follow from the tickets chosen, so the number of clicks, the summary and the booking's
 * details have to agree.
 */
import { expect } from '@playwright/test';
import { payByCard } from './card-page.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

test('a parent books tickets with a coupon and finds the booking', async ({ page }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Events' }).click();
  const events = page.locator('club-event-details');
  await events.getByRole('listitem').filter({ hasText: 'Quiz and Curry Night' }).click();
  await page.locator('club-eventfulldets').getByRole('button', { name: 'TICKETS' }).click();

  const tickets = page.locator('club-ticketselection');
  await tickets.getByLabel('Book for').selectOption({ label: 'Mia Hartley' });
  // Adult is listed twice to add two tickets. With the child's ticket at £6.00, the total of
  // £30.00 leaves £12.00 for each adult.
  for (const category of ['Adult', 'Adult', 'Child']) {
    const row = tickets.getByRole('group', { name: category });
    await row.getByRole('button', { name: 'Add a ticket' }).click();
  }
  await expect(tickets).toContainText('£30.00');
  await tickets.getByRole('button', { name: 'CONTINUE' }).click();

  const summary = page.locator('club-eventpayment');
  await summary.getByLabel('Enter Coupon Code').fill('THANKYOU');
  await summary.getByRole('button', { name: 'Apply' }).click();
  // The coupon takes £6.00 off the £30.00. The booking's details at the end still show £30.00.
  await summary.getByRole('button', { name: 'Book Now £24.00' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await payByCard(page, '£24.00');

  // The demo parent already has tickets for the same event, at the same price.
  const booked = page.locator('club-events-section').getByRole('button', { name: '£24.00' });
  await expect(booked).toHaveCount(2);
  await booked.last().click();
  const booking = page.locator('club-eventmemberdets');
  await expect(booking.getByRole('row', { name: 'Child' })).toContainText('1 x £6.00');
  await expect(booking).toContainText('£30.00');
});
