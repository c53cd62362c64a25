import { expect } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { payByCard } from './card-page.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

const { parentClub, riverside, leo } = demoKeys;

test('a parent enters a child in a tournament, pays, and withdraws', async ({ page, platform }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Tournaments' }).click();
  await page.getByRole('button', { name: /Junior Open.*Enrol by/ }).click();
  await page.getByRole('radio', { name: 'Leo Hartley' }).check();
  await page.getByRole('button', { name: 'Enrol & Pay Now' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();

  await page.getByRole('button', { name: 'Pay £12.00' }).click();
  await payByCard(page, '£12.00');

  const entry = page.getByRole('button', { name: /Leo Hartley Junior Open/ });
  await expect(entry).toContainText('Paid');
  await entry.click();
  await page.getByRole('button', { name: 'Withdraw' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expectToast(page, 'Withdrawn successfully');
  await expect(entry).toHaveCount(0);
  const copy = `Member/${parentClub}/${riverside}/${leo}/Tournament/-DemoTournament1Juni`;
  expect(platform.database.read(copy)).toMatchObject({ IsActive: false, AmountPayStatus: 'Paid' });
});
