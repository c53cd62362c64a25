/*
 * Covers what a member can change about the family and the account: adding a child and correcting
 * the name, deleting the account, and choosing a new password. The tests work through the app's
 * forms. The first also reads the stored record, and the others judge by whether the app shows the
 * sign-in form or the home screen.
 */
import { expect } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

const { parentClub, riverside, sam } = demoKeys;

test('a parent adds a child and corrects the name', async ({ page, platform }) => {
  // Otherwise, the app would introduce the kids' app next.
  platform.database.write(`LocalPlatform/KidsAppSetup/${parentClub}`, null);
  await signIn(page);
  await page.getByRole('tab', { name: 'Family' }).click();
  const family = page.locator('club-family-member');
  await family.getByRole('button', { name: 'Add a child' }).click();

  const child = page.locator('club-add-family-member');
  await child.getByLabel('First Name').fill('Rosie');
  await child.getByLabel('Last Name').fill('Hartley');
  await child.getByLabel('Month').selectOption('September');
  await child.getByLabel('Year').selectOption('2019');
  await child.getByLabel('Gender').selectOption('Female');
  await child.getByLabel('Membership Type').selectOption('Club Member');
  await child.getByRole('button', { name: 'Create' }).click();
  // The first Create is pressed with the medical conditions left empty. The form must put the
  // focus on that field instead of finishing, so a parent with nothing to report has to say so, as
  // with 'none' here.
  await expect(child.getByLabel('Medical Conditions')).toBeFocused();
  await child.getByLabel('Medical Conditions').fill('none');
  await child.getByRole('button', { name: 'Create' }).click();

  await family.getByRole('button', { name: 'Rosie Hartley' }).click();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  const edited = page.locator('club-edit-family-member');
  await edited.getByLabel('First Name').fill('Rosa');
  await edited.getByRole('switch', { name: 'Include in leaderboard?' }).check();
  await edited.getByRole('button', { name: 'SAVE' }).click();
  // Waits for the new name in the list, as the reads below look at the database once and don't
  // retry.
  await expect(family.getByRole('button', { name: 'Rosa Hartley' })).toBeVisible();

  const root = `Member/${parentClub}/${riverside}`;
  // The parent's record lists the children by key, and the same key leads to the child's own
  // record under `root`. The child just added is taken as the last one in that list.
  const children = Object.keys(platform.database.read(`${root}/${sam}/FamilyMember`) ?? {});
  // The month and year chosen above are stored as '2019-09'. The test typed no emergency number,
  // so the app has to add it by itself.
  expect(platform.database.read(`${root}/${children.at(-1)}`)).toMatchObject({
    FirstName: 'Rosa',
    DOB: '2019-09',
    EmergencyNumber: '07700900101',
  });
});

test('a member who deletes the account is signed out', async ({ page }) => {
  await signIn(page, 'adult@club.example');
  await page.getByRole('tab', { name: 'Family' }).click();
  await page.getByRole('button', { name: 'Delete My Account' }).click();
  const question = page.frameLocator('dialog iframe');
  await question.getByRole('button', { name: 'Delete' }).click();
  await question.getByRole('button', { name: 'Close' }).click();
  await expect(page.getByLabel('Email')).toBeVisible();
});

test('a member changes the password and signs in with it', async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'View' }).click();
  const profile = page.locator('club-user-profile');
  await profile.getByRole('button', { name: 'PASSWORD' }).click();
  await profile.getByLabel('Old Password').fill('demo1234');
  await profile.getByLabel('New Password').fill('a new secret');
  await profile.getByLabel('Confirm Password').fill('a new secret');
  await profile.getByRole('button', { name: 'Reset' }).click();

  // The reset leaves the member signed in, so the test still has to log out before it can try the
  // new password.
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Logout' }).click();
  await page.getByLabel('Email').fill('parent@club.example');
  await page.getByRole('textbox', { name: 'Password' }).fill('a new secret');
  await page.getByRole('button', { name: 'Login' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});
