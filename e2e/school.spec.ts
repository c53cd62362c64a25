import { expect } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { payByCard } from './card-page.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

const { parentClub, tessa, riverside, leo } = demoKeys;

test("a parent finds a child's school, books a place and pays for it", async ({
  page,
  platform,
}) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Schools' }).click();
  await page.getByRole('button', { name: /St Bride's.*1 session/ }).click();
  await page.getByRole('button', { name: /Lunchtime Football.*16 Places Remaining/ }).click();
  await page.getByRole('radio', { name: 'Leo Hartley' }).check();
  await page.getByRole('button', { name: 'Book Now' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();

  const pay = page.getByRole('button', { name: 'Pay £40.40' });
  await expect(pay).toBeVisible();
  const key = '-DemoSchoolSes3Footb';
  for (const copy of [
    `SchoolSession/${parentClub}/${key}/Member/${leo}`,
    `Coach/Type2/${parentClub}/${tessa}/SchoolSession/${key}/Member/${leo}`,
    `Member/${parentClub}/${riverside}/${leo}/SchoolSession/${key}`,
  ]) {
    expect(platform.database.read(copy)).toMatchObject({ AmountDue: '40.00', IsActive: true });
  }

  await pay.click();
  await payByCard(page, '£40.40');

  const place = page.getByRole('button', { name: /Fri 12:15 Leo Hartley/ });
  await expect(place).toContainText('Paid');
  await place.click();
  await expect(page.getByText('£40.00 Online Paid')).toBeVisible();
});
