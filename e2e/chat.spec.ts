/*
 * Drives two signed-in members side by side and checks that what one does in a shared conversation
 * reaches the other: new messages, the unread count, a message that is refused and sent again, and
 * a deletion. The helpers look up elements afresh on a given page, so they serve both members. The
 * second member must stay on the list of chats at first, since the unread count is read there.
 */
import { expect, type Page } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

const conversation = (page: Page) => page.locator('club-membergroupchatconversation');
const latest = (page: Page) => conversation(page).getByRole('log');

async function openChats(page: Page, email?: string): Promise<void> {
  await signIn(page, email);
  await page.getByRole('button', { name: 'Chat' }).click();
}

async function openBadminton(page: Page): Promise<void> {
  await page.getByRole('button', { name: /^Badminton Club/ }).click();
  // Waits until the chat's messages are on screen, not just its page.
  await expect(conversation(page).getByText('I’ll bring it next time')).toBeInViewport();
}

async function write(page: Page, text: string): Promise<void> {
  await conversation(page).getByPlaceholder('Type a message').fill(text);
  await conversation(page).getByRole('button', { name: 'Send', exact: true }).click();
}

test('two members of a session chat with each other', async ({
  page,
  browser,
  baseURL,
  platform,
}) => {
  const other = await browser.newPage({ baseURL });
  await openChats(other, 'adult@club.example');
  await openChats(page);
  await openBadminton(page);

  await write(page, 'Who is here already?');
  const row = other.getByRole('button', { name: /^Badminton Club/ });
  await expect(row).toContainText('Who is here already?');
  await expect(row).toContainText('1 unread');
  await openBadminton(other);
  await write(other, 'I am, at the front door');
  // The `s` flag lets `.*` run across line breaks, so the pattern checks the order of the two
  // messages.
  await expect(latest(page)).toContainText(/Who is here already\?.*I am, at the front door/s);

  // New messages don't scroll the chat while the member reads older ones. A button counts them.
  await conversation(page).getByText('Ana Ruiz').first().scrollIntoViewIfNeeded();
  const toNewest = conversation(page).getByRole('button', { name: 'Go to the latest message' });
  await expect(toNewest).toBeVisible();
  await write(other, 'The hall is open');
  await expect(toNewest).toContainText('1 new');
  await toNewest.click();
  await expect(latest(page).getByText('The hall is open')).toBeInViewport();

  platform.faults.set({ refuseWritesUnder: ['Group'] });
  await write(page, 'On my way');
  await expectToast(page, "We couldn't send your message");
  // The refused text stays in the field, which is why the retry below presses Send without typing
  // again.
  await expect(conversation(page).getByPlaceholder('Type a message')).toHaveValue('On my way');
  // Ends the refusal before the retry, which would fail the same way otherwise.
  platform.faults.set({});
  await conversation(page).getByRole('button', { name: 'Send', exact: true }).click();
  await expect(latest(other)).toContainText('On my way');

  await latest(page).getByRole('button', { name: 'On my way' }).click();
  await page.getByRole('button', { name: 'Delete' }).click();
  await expect(latest(other)).toContainText('The message has been deleted.');
  await expect(latest(other)).not.toContainText('On my way');
});
