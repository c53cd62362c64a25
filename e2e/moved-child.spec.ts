/*
 * Covers children whose records are kept at another venue than their parent's. The records are
 * moved in the database before sign-in, then the parent books, pays and edits as usual. Afterwards
 * the stored data must have changed at the new venue, and the old place must still be empty, since
 * a write to the old path would bring back a partial record there.
 */
import { expect } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import type { RunningPlatform } from '../local-platform/server.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

const { parentClub, riverside, parkLane, sam, leo, mia } = demoKeys;
const camp = '-DemoCamp1HalfTerm00';
const atPark = `Member/${parentClub}/${parkLane}`;
const besideParent = `Member/${parentClub}/${riverside}`;

/** The club moves the children's records from their parent's venue to another one. */
function moveChildren({ database }: RunningPlatform, ...children: string[]): void {
  for (const child of children) {
    // The record is read before its old place is cleared, or there would be nothing left to copy.
    // The target must be a different venue, because the old path is emptied last.
    const record = database.read<object>(`${besideParent}/${child}`);
    database.write(`${atPark}/${child}`, { ...record, ClubKey: parkLane });
    database.write(`${besideParent}/${child}`, null);
    // The parent's entry for the child stays at the parent's venue and points to the new one
    // through ClubKey.
    database.merge(`${besideParent}/${sam}/FamilyMember/${child}`, { ClubKey: parkLane });
  }
}

test("a parent adds to a moved child's camp place, pays for it and removes the rest", async ({
  page,
  platform,
}) => {
  moveChildren(platform, leo, mia);
  await signIn(page);
  const home = page.locator('club-dashboard');
  const place = (child: string) =>
    home.getByRole('button', { name: `${child} Hartley Half-term Multisport` });
  await expect(place('Mia')).toContainText('Paid');

  const list = page.locator('club-holiday-camp-list');
  const details = page.locator('club-holiday-camp-details');
  const basket = page.locator('club-holiday-camp-basket-dashboard');
  // Used twice: first to add to the place that gets paid, later to add the session that is removed
  // again.
  const addSession = async () => {
    await list.getByText('Half-term Multisport').click();
    await details.getByLabel('Select Member').selectOption('Leo Hartley');
    await details.getByRole('checkbox').first().check();
    await details.getByRole('button', { name: 'Enrol' }).click();
  };
  await page.getByRole('tab', { name: 'Camps' }).click();
  await addSession();
  await expect(basket.getByRole('listitem')).toContainText('Leo');
  // Reads both copies of Leo's camp place afresh, one under the camp and one under his record at
  // the new venue.
  const stored = () => [
    platform.database.read(`HolidayCamp/${parentClub}/${camp}/Member/${leo}`),
    platform.database.read(`${atPark}/${leo}/HolidayCamp/${camp}`),
  ];
  // One more session brings Leo's unpaid place to 55.00, and both copies must agree on it.
  const due = { AmountPayStatus: 'Due', AmountDue: '55.00' };
  expect(stored()).toMatchObject([due, due]);

  await basket.getByRole('button', { name: 'Pay' }).click();
  await page.locator('club-holiday-camp-basket').getByRole('checkbox').check();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByLabel('Cash').check();
  // The button is found without its sum, so this test doesn't check the amount asked for.
  await page.getByRole('button', { name: /^Pay £/ }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  // The wait for the home screen comes first because the database reads after it don't retry.
  await expect(place('Leo')).toContainText('Paid');
  const paid = { AmountPayStatus: 'Pending Verification', AmountDue: '0' };
  expect(stored()).toMatchObject([paid, paid]);

  await page.getByRole('tab', { name: 'Camps' }).click();
  await addSession();
  await basket.getByRole('button', { name: 'Remove' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByRole('button', { name: 'Basket, 0 to pay' })).toBeVisible();
  // Removing the added session must bring back the paid state, not delete the place or leave an
  // amount due.
  expect(stored()).toMatchObject([paid, paid]);
  expect(platform.database.read(`${besideParent}/${leo}`)).toBeNull();
});

test("a moved child's coaches see a new allergy", async ({ page, platform }) => {
  moveChildren(platform, leo);
  // The contact is written to the child's own record and not to the parent's entry. Finding it in
  // the form shows that the form reads the record at the new venue.
  platform.database.merge(`${atPark}/${leo}`, { EmergencyContactName: 'Grandma Jo' });
  await signIn(page);
  await page.getByRole('tab', { name: 'Family' }).click();
  await page.locator('club-family-member').getByRole('button', { name: 'Leo Hartley' }).click();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  const form = page.locator('club-edit-family-member');
  await expect(form.getByLabel('Emergency Contact Name')).toHaveValue('Grandma Jo');
  await form.getByLabel('Medical Conditions').fill('Nut allergy');
  await form.getByRole('button', { name: 'SAVE' }).click();
  // The form closes before the database is read, as those reads happen once.
  await expect(form).toBeHidden();

  const saved = { MedicalCondition: 'Nut allergy', EmergencyContactName: 'Grandma Jo' };
  expect(platform.database.read(`${atPark}/${leo}`)).toMatchObject(saved);
  // The parent's entry must now hold the contact as well, although the test put it only in the
  // child's record.
  expect(platform.database.read(`${besideParent}/${sam}/FamilyMember/${leo}`)).toMatchObject(saved);
  expect(platform.database.read(`${besideParent}/${leo}`)).toBeNull();
});
