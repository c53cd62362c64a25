/*
 * Takes a child's place in a session from enrolment to payment and receipt, by card and by bank
 * transfer, and then tries what happens when two phones act on the same place. `enrolAndPay`
 * builds on `chooseChild` and stops at the payment methods, where a test goes on with `payByCard`
 * or `payByTransfer`. The tests with two phones hold back one phone's messages, so that it acts on
 * old data, and deliver them after the other has paid.
 */
import { type Browser, expect, type Page } from '@playwright/test';
import { payByCard } from './card-page.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

const place = 'Leo Hartley Junior Badminton';

/** Signs in, opens a session and chooses a child for it. */
async function chooseChild(page: Page): Promise<void> {
  await signIn(page);
  await page.getByRole('tab', { name: 'Sessions' }).click();
  const list = page.locator('club-session-list');
  await list.getByLabel('Activity').selectOption('Badminton');
  await list.getByText('Junior Badminton').click();
  await page.getByRole('radio', { name: 'Leo Hartley' }).check();
}

/** Enrols a child, opens the place on the home screen and continues to the payment methods. */
async function enrolAndPay(page: Page): Promise<void> {
  await chooseChild(page);
  await page.getByRole('button', { name: 'Enrol Now' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();

  await expect(page.getByRole('button', { name: place })).toContainText('£72.00');
  await page.getByRole('button', { name: place }).click();
  await page.getByRole('button', { name: 'Pay £65.00' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
}

async function payByTransfer(page: Page): Promise<void> {
  await page.getByLabel('Bank transfer').check();
  // Matches the button at any amount, so the helper works for the badminton place and for the
  // tennis one.
  await page.getByRole('button', { name: 'Pay £' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Yes, I have already paid' }).click();
}

test('a parent enrols a child, pays by card and sees the receipt', async ({ page }) => {
  await enrolAndPay(page);
  // An extra charge of £0.72 comes on top of the £65.00, and the receipt below lists it on its
  // own.
  await page.getByRole('button', { name: 'Pay £65.72' }).click();
  await payByCard(page, '£65.72');

  await expect(page.getByRole('button', { name: place })).toContainText('Paid');
  await page.getByRole('button', { name: place }).click();
  const details = page.getByRole('heading', { name: 'Session Details' });
  await expect(details).toBeFocused();
  await page.goBack();
  await expect(details).toBeHidden();
  await page.getByRole('button', { name: place }).click();
  await expect(page.getByRole('button', { name: 'Remove' })).toBeHidden();
  await page.getByRole('button', { name: 'Payment Details' }).click();
  await expect(page.getByRole('dialog', { name: 'Payment Details' })).toBeVisible();
  const receipt = page.locator('club-payment-details-modal');
  await expect(receipt).toContainText('Completed');
  await expect(receipt).toContainText(/Junior Badminton.*Leo Hartley.*£72\.00/s);
  await expect(receipt).toContainText(/Extra Charges.*£0\.72.*Total Payment.*£65\.72/s);
  const orderNumber = await receipt.getByText(/^QRN\d+$/).boundingBox();
  expect(orderNumber!.height, 'one line').toBeLessThan(30);
});

test('a parent enrols a child, and the bank transfer stays pending', async ({ page }) => {
  await enrolAndPay(page);
  await payByTransfer(page);
  await page.getByRole('button', { name: place }).click();
  await page.getByRole('button', { name: 'Payment Details' }).click();
  const receipt = page.locator('club-payment-details-modal');
  await expect(receipt).toContainText('Pending Verification');
  await expect(receipt).toContainText(/Payment Mode.*BACS/s);
});

/** A phone that can lose its connection for a while without noticing. */
async function secondPhone(browser: Browser) {
  const page = await browser.newPage();
  // While this is undefined, messages pass at once. A list means the connection is down, and the
  // sends wait in it in their order.
  let queue: (() => void)[] | undefined;
  const forward = (send: () => void) => void (queue ? queue.push(send) : send());
  // The pattern matches any address. Sockets that are already open aren't caught, so this must
  // come before the page loads the app. Once `onMessage` is set on a side, Playwright no longer
  // passes that side's messages on by itself, so both handlers have to forward them.
  await page.routeWebSocket(/./, (phone) => {
    const club = phone.connectToServer();
    phone.onMessage((message) => forward(() => club.send(message)));
    club.onMessage((message) => forward(() => phone.send(message)));
  });
  // A second call before `reconnect` would start a new list and drop the messages in the old one.
  const disconnect = () => (queue = []);
  const reconnect = () => {
    const queued = queue ?? [];
    // Messages that arrive from now on go straight through. The loop below runs without a pause,
    // so none of them can overtake the waiting ones.
    queue = undefined;
    for (const send of queued) send();
  };
  return { page, connection: { disconnect, reconnect } };
}

test("a parent can't enrol a child in a session that the other parent has just paid for", async ({
  page,
  browser,
}) => {
  test.slow(); // two phones
  const { page: other, connection } = await secondPhone(browser);
  await chooseChild(other);
  connection.disconnect();
  await enrolAndPay(page);
  await payByTransfer(page);
  await other.getByRole('button', { name: 'Enrol Now' }).click();
  await other.getByRole('button', { name: 'Yes' }).click();
  // The enrolment has waited on this phone until now, so it reaches the club after the other
  // parent has paid.
  connection.reconnect();
  await expectToast(other, 'Already enrolled');
  await expect(other.getByRole('radio', { name: 'Leo Hartley' })).toBeDisabled();
  await expect(page.getByRole('button', { name: place })).toContainText('Paid');
});

test("a parent can't remove a place that the other parent has just paid for", async ({
  page,
  browser,
}) => {
  test.slow(); // two phones
  const { page: other, connection } = await secondPhone(browser);
  const due = { name: 'Leo Hartley Junior Tennis, Orange' };
  for (const phone of [page, other]) {
    await signIn(phone);
    await phone.getByRole('button', due).click();
    // Both phones must show the unpaid place before the connection drops, because the test needs a
    // phone that still offers Remove after the payment.
    await expect(phone.getByRole('button', { name: 'Remove' })).toBeVisible();
  }
  connection.disconnect();
  await page.getByRole('button', { name: 'Pay £86.40' }).click();
  await page.getByRole('checkbox', { name: 'Junior Tennis, Orange' }).check();
  await page.getByRole('button', { name: 'Continue' }).click();
  await payByTransfer(page);
  await other.getByRole('button', { name: 'Remove' }).click();
  await other.getByRole('button', { name: 'Yes' }).click();
  connection.reconnect();
  await expectToast(other, 'This has since been paid');
  await expect(other.getByText('Pending Verification')).toBeVisible();
  await expect(other.getByRole('button', { name: 'Remove' })).toBeHidden();
  await expect(page.getByRole('button', due)).toContainText('Paid');
});
