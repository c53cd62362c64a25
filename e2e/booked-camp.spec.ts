/*
 * Opens a child's booked camp from the home screen, shows a passcode, and sends the coach a
 * question. The app answers with a message and closes the form; the platform's mailbox then shows
 * what was really sent.
 */
import { expect } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

test("a parent finds a camp's passcode and writes to its coach", async ({ page, platform }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Mia Hartley Half-term Multisport' }).click();
  const camp = page.locator('club-booked-camp-details');
  await camp.getByRole('button', { name: 'Show Passcode' }).first().click();
  await expect(camp.getByRole('button', { name: /^\d{4} Hide Passcode$/ })).toBeVisible();

  await camp.getByRole('button', { name: 'Ask the coach' }).click();
  const question = page.locator('club-holiday-camp-query');
  await expect(question.getByLabel('Message')).toHaveValue(/Thanks,\nSam Hartley/);
  await question.getByLabel('Message').fill('What does Mia need to bring?');
  await question.getByLabel('Send me a copy').check();
  await question.getByRole('button', { name: 'Send Mail' }).click();
  await expectToast(page, 'Mail sent successfully.');
  await expect(question).toBeHidden();
  // The pattern wants the coach's address first and the parent's last, because the ticked copy
  // makes the parent a recipient of the same mail.
  expect(platform.mailbox.messages()[0]).toMatchObject({
    to: expect.stringMatching(/^ben@.*parent@club\.example$/),
    subject: 'Holidaycamp Query : Half-term Multisport',
    text: expect.stringContaining('What does Mia need to bring?'),
  });
});
