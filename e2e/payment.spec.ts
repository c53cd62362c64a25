/*
 * Pays for sessions, installments and a camp by card, cash and voucher. The tests go from a place
 * to the selection, on to the payment method and, for cards, through the separate card page. They
 * then check the place on the home screen, and several also check the stored record. The sum on
 * the pay button depends on the method, so a card payment can differ from the fee shown before.
 */
import { expect, type Page } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { cardPage, payByCard } from './card-page.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

const { parentClub, riverside, mia, leo, kofi } = demoKeys;

test("a parent pays for two children's terms together, after a declined card", async ({
  page,
  platform,
}) => {
  const session = 'Junior Tennis, Red';
  // The two stored places, read once after the declined card and once after the successful one.
  const places = [mia, leo].map(
    (child) => `Member/${parentClub}/${riverside}/${child}/Session/-DemoSession02Red000`,
  );
  await signIn(page);
  await page.getByRole('button', { name: `Mia Hartley ${session}` }).click();
  await page.getByRole('button', { name: 'Pay £75.60' }).click();
  const selection = page.locator('club-payment');
  await selection.getByRole('checkbox', { name: `${session} Mia Hartley` }).check();
  await selection.getByRole('checkbox', { name: `${session} Leo Hartley` }).check();
  // Two terms at 75.60 make 151.20. With the chosen kind of card the sum rises by 3.36 to 154.56.
  await expect(selection.getByText('£151.20')).toBeVisible();
  await selection.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'UK Credit' }).click();
  await page.getByRole('button', { name: 'Pay £154.56' }).click();

  await cardPage(page).getByRole('button', { name: 'is declined' }).click();
  await cardPage(page).getByRole('button', { name: 'Pay £154.56' }).click();
  await expect(cardPage(page).getByRole('alert')).toContainText('declined');
  for (const place of places) {
    // A declined card must leave both children's places unpaid, not just the first.
    expect(platform.database.read(place)).toMatchObject({ AmountPayStatus: 'Due' });
  }
  // The second try goes on from the same card page, without a new selection.
  await payByCard(page, '£154.56');

  for (const child of ['Mia', 'Leo']) {
    const place = page.getByRole('button', { name: `${child} Hartley ${session}` });
    await expect(place).toContainText('Paid');
  }
  for (const place of places) {
    // A place records its own fee, not the shared total or the extra for the card. The amount is
    // text without a final zero, so 75.60 would not match.
    expect(platform.database.read(place)).toMatchObject({ AmountPaid: '75.6' });
  }
});

test("a parent pays an installment on the bank's page, which then closes", async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Football Academy' }).click();
  // Without the exact match, the name would also fit other buttons that contain the word.
  await page.getByRole('button', { name: 'Pay', exact: true }).click();
  await page.getByRole('checkbox', { name: 'Football Academy' }).check();
  // Choosing the session also selects this installment, so it is taken out again to leave 57.00 to
  // pay.
  await page.getByRole('checkbox', { name: 'Installment 3' }).uncheck();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByLabel("Card, on the bank's page").check();
  await page.getByRole('button', { name: 'Pay £57.00' }).click();
  await cardPage(page).getByRole('button', { name: 'pays', exact: true }).click();
  await cardPage(page).getByRole('button', { name: 'Pay £57.00' }).click();

  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await expect(page.locator('dialog')).toBeHidden();
  await page.goto('/mailbox');
  // A count of one proves that the payment was confirmed, and that the confirmation wasn't sent
  // twice.
  await expect(page.getByText('Your payment to QRN')).toHaveCount(1);
});

test("a parent can't pay again for what the other parent has paid by voucher", async ({
  page,
  browser,
  baseURL,
}) => {
  const place = 'Leo Hartley Junior Tennis, Orange';
  const openPayment = async (phone: Page) => {
    await signIn(phone);
    await phone.getByRole('button', { name: place }).click();
    await phone.getByRole('button', { name: 'Pay £86.40' }).click();
    await phone.getByRole('button', { name: 'Continue' }).click();
  };
  const otherPhone = await browser.newPage({ baseURL });
  // Both phones reach the payment page before either one pays. The second phone therefore still
  // offers a payment that is out of date by the time it is used.
  await openPayment(page);
  await openPayment(otherPhone);

  await page.getByLabel('Childcare voucher').check();
  await page.getByRole('button', { name: 'Pay £86.40' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Yes, I have already paid' }).click();
  await expect(page.getByRole('button', { name: place })).toContainText('Paid');

  // The other phone keeps the method it was offered, with 87.36 instead of the voucher's 86.40.
  // The attempt must end in a message and show the place as paid, without a second payment.
  await otherPhone.getByRole('button', { name: 'Pay £87.36' }).click();
  await expectToast(otherPhone, 'has already been paid');
  await expect(otherPhone.getByRole('button', { name: place })).toContainText('Paid');
  await otherPhone.close();
});

test('a parent pays for a school session by card', async ({ page }) => {
  await signIn(page, 'school@club.example');
  const place = page.getByRole('button', { name: 'Tue 15:30 Kofi Osei' });
  await place.click();
  await page.getByRole('button', { name: 'Pay £65.00' }).click();
  // The fee is 65.00, and the method selected at the start adds 0.65.
  await page.getByRole('button', { name: 'Pay £65.65' }).click();
  await payByCard(page, '£65.65');
  await expect(place).toContainText('Paid');
});

test('a parent pays for a school session in cash, which stays pending', async ({
  page,
  platform,
}) => {
  await signIn(page, 'school@club.example');
  const place = page.getByRole('button', { name: 'Tue 15:30 Kofi Osei' });
  await place.click();
  await page.getByRole('button', { name: 'Pay £65.00' }).click();
  await page.getByLabel('Cash').check();
  // Choosing cash takes the extra 0.65 off again, so the button returns to the plain fee.
  await page.getByRole('button', { name: 'Pay £65.00' }).click();
  await page.getByLabel('Handed over to').selectOption('Coach');
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(place).toContainText('Paid');
  const places = platform.database.read(`SchoolMember/${parentClub}/${kofi}/SchoolSession`);
  // The session's key isn't needed, as one matching place among the values is enough. If nothing
  // is stored, the empty object makes this check fail with a readable message.
  expect(Object.values(places ?? {})).toContainEqual(
    expect.objectContaining({ SessionFee: '65.00', AmountPayStatus: 'Pending Verification' }),
  );
});

test('a parent pays for a holiday camp in the basket by card', async ({ page, platform }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Camps' }).click();
  await page.getByRole('button', { name: 'Basket' }).click();
  await page.getByRole('button', { name: 'Pay for Half-term Multisport' }).click();
  await page.getByRole('checkbox', { name: 'Half-term Multisport' }).check();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Pay £30.22' }).click();
  await payByCard(page, '£30.22');

  const place = page.getByRole('button', { name: 'Leo Hartley Half-term Multisport' });
  await expect(place).toContainText('Paid');
  const camps = platform.database.read(`Member/${parentClub}/${riverside}/${leo}/HolidayCamp`);
  // The list must have exactly one camp, so a payment that stored a second copy would fail here.
  // The place records its 35.00, not the 30.22 asked for on the card page.
  expect(Object.values(camps ?? {})).toEqual([
    expect.objectContaining({ AmountPaid: '35.00', AmountDue: '0', PaidBy: 'Online' }),
  ]);
  await page.getByRole('tab', { name: 'Camps' }).click();
  await expect(page.getByRole('button', { name: 'Basket, 0 to pay' })).toBeVisible();
});
