/*
 * Enrols a child through the list of sessions and checks the new place on the home screen, then in
 * the platform's data. The same place is stored under the session, the coach and the member, so
 * the test reads each copy and expects the same amount and status.
 */
import { expect } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

const { parentClub, riverside, ben, mia } = demoKeys;

test('a parent finds a session and enrols a child', async ({ page, platform }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Sessions' }).click();
  const list = page.locator('club-session-list');
  await list.getByPlaceholder('Search Sessions').fill('junior tennis, orange');
  await list.getByText('Junior Tennis, Orange').click();

  const session = page.locator('club-enrole-in-session');
  await expect(session.getByRole('radio', { name: 'Leo Hartley' })).toBeDisabled();
  await session.getByRole('radio', { name: 'Mia Hartley' }).check();
  await expect(session.getByText('£96.00')).toBeVisible();
  // Has to run before the enrolment button is pressed, or the listener could miss the question
  // opening.
  await page.evaluate(tapWhenQuestionOpens);
  await session.getByRole('button', { name: 'Enrol Now' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();

  // The app opens a new home screen, which shows the new place.
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
  const place = page.getByRole('button', { name: 'Mia Hartley Junior Tennis, Orange' });
  await expect(place).toContainText('£96.00');

  const { database } = platform;
  const key = '-DemoSession01Orange';
  const due = { AmountDue: '96.00', AmountPayStatus: 'Due', IsActive: true };
  for (const copy of [
    `Session/${parentClub}/${riverside}/${ben}/Group/${key}/Member/${mia}`,
    `Coach/Type2/${parentClub}/${ben}/Session/${key}/Member/${mia}`,
    `Member/${parentClub}/${riverside}/${mia}/Session/${key}`,
  ]) {
    expect(database.read(copy)).toMatchObject(due);
  }
  // This record may follow the others with a delay, so the check repeats until it appears.
  await expect
    .poll(() => database.read(`LocalPlatform/GroupSession/${key}/${mia}`))
    .toMatchObject({ amount_due: '96.00' });
});

/** Runs in the page. Adds the second tap of a double tap, beside the alert that has just opened. */
function tapWhenQuestionOpens(): void {
  // Playwright sends the function to the page as text, so it can't use variables of this module.
  // The tap must leave the question open, as the test still has to answer Yes.
  document.addEventListener('ionAlertDidPresent', () =>
    (document.elementFromPoint(5, 5) as HTMLElement).click(),
  );
}
