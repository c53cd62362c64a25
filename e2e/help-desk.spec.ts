/*
 * Drives the help desk through the page while the test reaches into the platform's database to
 * make a message look older. The first test depends on that order: send, age the message, reopen
 * the inbox, then read the reply. The second covers the back gesture on an unsent message.
 */
import { expect } from '@playwright/test';
import { helpDeskPath } from '../local-platform/services/help-desk/conversations.ts';
import { signIn } from './sign-in.ts';
import { swipeBack } from './swipe-back.ts';
import { test } from './test.ts';

test('a parent asks the club, reads the reply and closes the conversation', async ({
  page,
  platform,
}) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Help Desk' }).click();
  const inbox = page.locator('club-inbox');
  await inbox.getByRole('button', { name: 'New message' }).click();
  await inbox.getByLabel('Message Title').fill('Café');
  await inbox.getByLabel('Message', { exact: true }).fill('Is it open on Sundays?');
  await inbox.getByRole('button', { name: 'Send' }).click();
  const row = inbox.getByRole('button', { name: 'Café' });
  // The database read below runs once and doesn't retry, so the row has to be there and enabled
  // first.
  await expect(row).toBeEnabled();

  // The club replies to messages that are a few seconds old. This one is now a minute old.
  const sent = Object.keys(platform.database.read(helpDeskPath) ?? {}).at(-1);
  // The last key is taken for the message just sent, so nothing may be added after it in between.
  // 60,000 ms is the minute that makes it old enough.
  platform.database.merge(`${helpDeskPath}/${sent}`, { UpdatedAt: Date.now() - 60_000 });
  await page.getByRole('tab', { name: 'Messages' }).click();
  await page.getByRole('tab', { name: 'Help Desk' }).click();
  await expect(row).toContainText('QRN office');
  await row.click();

  const conversation = page.locator('club-compose');
  await expect(conversation).toContainText('Thank you for your message.');
  await conversation.getByPlaceholder('Type a message').fill('We would like to bring a cake.');
  await conversation.getByRole('button', { name: 'Send' }).click();
  await expect(row).toContainText('We would like to bring a cake.');

  // Sending leads back to the list, so the conversation is opened again before it can be closed.
  await row.click();
  await conversation.getByRole('button', { name: 'Close conversation' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(row).toContainText('closed');
});

test("a swipe back closes a new message, but doesn't change the tab", async ({ page }) => {
  await signIn(page);
  const helpDesk = page.getByRole('tab', { name: 'Help Desk' });
  await helpDesk.click();
  await page.getByRole('button', { name: 'New message' }).click();
  const title = page.getByLabel('Message Title');
  await title.fill('Café');
  await swipeBack(page);
  await expect(title).toHaveCount(0);
  // Both checks are needed: a swipe that left the help desk would also remove the title field.
  await expect(helpDesk).toHaveAttribute('aria-selected', 'true');
});
