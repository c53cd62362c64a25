/*
 * Tests the notification bell and inbox, partly with notices that the test sends straight to the
 * database over HTTP. The path comes from the app's own code, so the test and the app address the
 * same inbox. One test adds notices while the list is open, one goes through the message form, and
 * one replaces the inbox with a hundred entries before sign-in.
 */
import { expect } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { inboxPath } from '../src/club/notification/member-notification.ts';
import { writtenAt } from '../src/club/notification/notification-time.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

const { parentClub, riverside, sam } = demoKeys;
const inbox = `${inboxPath({ parentClubKey: parentClub, clubKey: riverside, memberKey: sam })}.json`;

test('the bell counts unread notifications and opens them', async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Notifications, 2 unread' }).click();
  const notices = page.locator('club-notification-details').getByRole('listitem');
  await expect(notices.first()).toContainText('The car park at Riverside is being resurfaced');

  const messages = ['The hall is closed', 'The hall is open'];
  for (const Message of messages) {
    const notice = { ...writtenAt(), Message, Status: 'Unread' };
    await page.request.post(inbox, { data: notice });
    // The list is already open, so a new notice has to appear by itself, and above the one before
    // it.
    await expect(notices.first()).toContainText(Message);
  }
  await page.getByRole('button', { name: 'Back' }).click();
  // The exact name has no count, so the notices that arrived while the list was open must count as
  // read too.
  await expect(page.getByRole('button', { name: 'Notifications', exact: true })).toBeVisible();
});

test('a parent writes to the coach of a session and gets a copy', async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Mia Hartley Junior Tennis, Red' }).click();
  await page.getByRole('button', { name: 'Message the club' }).click();
  await page.getByLabel('To Ben Okoro and the club').fill('Mia comes ten minutes late today.');
  await page.getByRole('button', { name: 'Send' }).click();
  await expectToast(page, 'Notification sent successfully');
  // The digit is left open, because this test is about the copy and not about how many notices are
  // unread.
  await page.getByRole('button', { name: /^Notifications, \d unread$/ }).click();
  await expect(page.getByRole('listitem').first()).toContainText('Mia comes ten minutes late');
});

test('a member can scroll to the end of a long inbox', async ({ page }) => {
  const many = Array.from({ length: 100 }, (_, index) => ({
    ...writtenAt(),
    Message: `Notice ${index}`,
    Status: 'Unread',
  }));
  await page.request.put(inbox, {
    data: Object.fromEntries(many.map((one, at) => [`notice${at + 100}`, one])),
  });
  await signIn(page);
  const number = page.getByText('100', { exact: true });
  // The height of a single line shows that the three digits don't wrap in the badge.
  await expect(number, 'has one line').toHaveCSS('height', '18px');
  await page.getByRole('button', { name: 'Notifications' }).click();
  await expect(page.getByText('Notice 99')).toBeVisible();
  // One turn of the wheel may not reach the end, so the block scrolls again until the oldest
  // notice is in view. The short timeout keeps a failed try from holding up the next turn.
  await expect(async () => {
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, 3000);
    await expect(page.getByText('Notice 0', { exact: true })).toBeInViewport({ timeout: 100 });
  }).toPass();
});
