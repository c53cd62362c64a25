/*
 * Follows a match from its creation to the point where a result can be published. The member works
 * in the page, while the invited player's answer comes from a request to the path in the
 * invitation mail. The answer must arrive before the player is added to a team.
 */
import { expect } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

test('a member creates a match, invites a player and adds them to a team', async ({
  page,
  platform,
}) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Matches' }).click();
  await page.getByRole('button', { name: 'Create Match' }).click();
  await page.getByLabel('Enter Match Title').fill('Sunday singles');
  await page.getByRole('button', { name: 'Create', exact: true }).click();
  await expectToast(page, 'Match created successfully');

  // The list doesn't show the new match yet. Switching back and forth reloads it.
  await page.getByRole('button', { name: 'Result', exact: true }).click();
  await page.getByRole('button', { name: 'Match', exact: true }).click();
  await page.getByRole('button', { name: 'Sunday singles' }).click();
  const match = page.locator('club-matchdetails');
  // The new match already counts one invited person. Priya makes it two, which the button's name
  // shows further down.
  await match.getByRole('button', { name: 'Invited (1)' }).click();
  await match.getByRole('button', { name: 'Invite players' }).click();
  await page.getByLabel('Search Players by name').fill('Priya');
  await page.getByRole('checkbox', { name: 'Priya Nair' }).check();
  await page.getByRole('button', { name: 'Add Players' }).click();
  const invited = match.getByRole('button', { name: 'Priya Nair' });
  await expect(invited).toContainText('Pending');

  // Plays the invited player who follows the link. The mailbox is read once, without a retry, so
  // the wait for Pending has to come first. The first message must be the invitation.
  await page.request.get(platform.mailbox.messages()[0]!.action!.path);
  await match.getByRole('button', { name: 'Invited (2)' }).click();
  await expect(invited).toContainText('Accepted');
  await match.getByRole('button', { name: 'Active' }).click();
  await match.getByRole('button', { name: 'Add participant' }).click();
  await page.getByRole('radio', { name: 'Priya Nair' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(match.getByRole('button', { name: 'Publish Result' })).toBeVisible();
});
