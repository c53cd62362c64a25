/*
 * Buys a yearly family membership by card, once with the children at the parent's venue and once
 * with one child at another venue. The database is rearranged before sign-in, and both cases then
 * share the same steps in the page. The flow goes from choosing the type through the basket and
 * the card page back to the family list.
 */
import { expect, type Page } from '@playwright/test';
import type { RecordTree } from '../local-platform/database/record-tree.ts';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { payByCard } from './card-page.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

const { parentClub, riverside, parkLane, lena, jonas } = demoKeys;

/**
 * The first entry keeps Jonas where he is, so it tests the ordinary case with the same code.
 */
const childVenues = [
  { of: 'the family', clubKey: riverside },
  { of: 'a family with a child at another venue', clubKey: parkLane },
];
for (const { of: family, clubKey } of childVenues) {
  test(`a parent chooses a membership for ${family} and pays for it`, async ({
    page,
    platform,
  }) => {
    moveJonas(platform.database, clubKey);
    await payForFamily(page);
  });
}

/** Moves a child's record, as the club does. */
function moveJonas(database: RecordTree, ClubKey: string): void {
  const parentRoot = `Member/${parentClub}/${riverside}`;
  const record = database.read<object>(`${parentRoot}/${jonas}`);
  // The old record is removed before the new one is written. In the first case both paths are the
  // same, and the other order would delete the child.
  database.write(`${parentRoot}/${jonas}`, null);
  database.write(`Member/${parentClub}/${ClubKey}/${jonas}`, { ...record, ClubKey });
  // The parent's own list of children names the venue too, so it has to follow the move.
  database.merge(`${parentRoot}/${lena}/FamilyMember/${jonas}`, { ClubKey });
}

async function payForFamily(page: Page): Promise<void> {
  await signIn(page, 'expired@club.example');
  await page.getByRole('tab', { name: 'Family' }).click();
  const family = page.locator('club-family-member');
  await family.getByRole('button', { name: 'Membership' }).click();
  const members = page.locator('club-membership-page');
  await members.getByRole('button', { name: 'Lena Fischer' }).click();

  const type = page.locator('club-membership-type-card').filter({ hasText: '£420.00' });
  await type.getByText('Family', { exact: true }).click();
  await type.getByRole('button', { name: '£420.00 Yearly' }).click();
  for (const name of ['Lena', 'Jonas', 'Emil']) await type.getByLabel(`${name} Fischer`).check();
  await type.getByRole('button', { name: 'Confirm' }).click();

  // Three people are covered, but a single entry is pending. It is then opened through Jonas, not
  // through the parent.
  await expect(members.getByText('Pending')).toHaveCount(1);
  await members.getByRole('button', { name: 'Jonas Fischer' }).click();
  await page.getByRole('button', { name: 'Pay', exact: true }).click();
  const basket = page.locator('club-membership-payment-details');
  // The basket asks for 42.00 less than the 420.00 of the card. Paying online then adds 2.50,
  // which gives 380.50.
  await expect(basket).toContainText('£378.00');
  await basket.getByRole('button', { name: 'Continue' }).click();

  await page.getByRole('button', { name: 'Pay £380.50' }).click();
  await payByCard(page, '£380.50');

  await page.getByRole('tab', { name: 'Family' }).click();
  await family.getByRole('button', { name: 'Membership' }).click();
  await expect(members.getByRole('button', { name: 'Lena Fischer' }).first()).toContainText(
    '£420.00',
  );
  await expect(members.getByText('Pending')).toHaveCount(0);
}
