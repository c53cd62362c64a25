/*
 * Follows a member from a coach's name on the home screen to the coach's details and the mail
 * form, then compares the sent mail with what was typed.
 */
import { expect } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

test('a member finds a coach and writes to them', async ({ page, platform }) => {
  await signIn(page);
  // `exact` matters because a name otherwise matches as a part of a longer one, such as Ben Okoro.
  await page.getByRole('button', { name: 'Ben', exact: true }).click();
  await expect(page.getByRole('tab', { name: 'Coaches' })).toHaveAttribute('aria-selected', 'true');
  await page.locator('club-coach-list').getByRole('button', { name: 'Ben Okoro' }).click();

  const coach = page.locator('club-coach-details');
  await expect(coach.getByText('Level 4 tennis coach')).toBeVisible();
  await coach.getByRole('button', { name: 'Email' }).click();
  const mail = page.locator('club-sendemail');
  await mail.getByLabel('Subject').fill('Rackets');
  await mail.getByLabel('Message').fill('Which racket suits Mia?');
  await mail.getByRole('button', { name: 'Send Mail' }).click();

  await expectToast(page, 'Mail sent successfully.');
  // The form must be gone from the page, not just hidden, with the coach's details showing again.
  await expect(mail).toHaveCount(0);
  await expect(coach.getByText('Level 4 tennis coach')).toBeVisible();
  expect(platform.mailbox.messages()[0]).toMatchObject({
    subject: 'Rackets',
    text: 'Which racket suits Mia?',
  });
});
