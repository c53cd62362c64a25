/*
 * Tests school session payments over HTTP against a running platform, from the start of a checkout
 * to the result on the card page. Before each test, a new platform opens with the demo club, and a
 * payment request is stored for a place that is still due. The tests send forms with post, open
 * the card page with checkout and read the status of the copies straight from the database. Since
 * each test has its own platform, no payment carries over to the next.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { requestMerge } from '../../../src/club/payment/request/payment-request.ts';
import {
  schoolPaymentRequest,
  type SchoolRequest,
} from '../../../src/club/school/payment/school-payment-request.ts';
import {
  copiesToPay,
  type OpenedSchoolPlace,
  schoolPlaceToPay,
} from '../../../src/club/school/payment/school-place-to-pay.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { startPlatform, type RunningPlatform } from '../../server.ts';

const { parentClub, grace, kofi } = demoKeys;
const pays = { number: '1'.repeat(16) };

let platform: RunningPlatform;
let copies: string[];
let request: SchoolRequest;

/** The app has written a payment request for a child's unpaid place in a school session. */
beforeEach(async () => {
  // Port 0 lets the system choose a free port, so addresses have to be built from platform.origin.
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
  const booked = platform.database.read<Record<string, OpenedSchoolPlace>>(
    `SchoolMember/${parentClub}/${kofi}/SchoolSession`,
  )!;
  // The demo club must contain a place with this status for the child, or the setup fails.
  const due = Object.values(booked).find((place) => place.AmountPayStatus === 'Due');
  const person = { Key: kofi, ParentKey: grace, IsSchoolMember: true };
  const place = schoolPlaceToPay(due, person)!;
  copies = Object.values(copiesToPay(place));
  // The total is the subtotal plus the extra charge: 65.00 + 0.65 = 65.65.
  const header = { PaymentMode: 'Online', TotalAmount: '65.65', SubTotalAmount: '65.00' } as const;
  const writing = { paymentDate: '2027-1-1', newKey: () => platform.database.push('Keys', true) };
  request = schoolPaymentRequest({ ...header, ExtraCharge: '0.65' }, place, writing);
  const { path, fields } = requestMerge(request);
  platform.database.merge(path, fields);
});
afterEach(() => platform.close());

async function post(path: string, fields: Record<string, string>): Promise<Response> {
  // URLSearchParams sends the fields as a form. fetch follows redirects, so the response is that
  // of the final page.
  return fetch(platform.origin + path, { method: 'POST', body: new URLSearchParams(fields) });
}

/** Returns the path of the card page, or the error message. */
async function checkout(): Promise<string> {
  const order = { amount: '65.65', currency: 'GBP', paymentGatewayKey: request.key };
  const response = await post('/nest/schoolsession/createPaymentSession', order);
  const { data, message } = (await response.json()) as never;
  return data ? `/card-payment/stripe/${data['sessionId']}` : message;
}

/**
 * Gives the status text of each copy, not a boolean, so a test can see whether one copy was left
 * behind.
 */
const isPaid = () => copies.map((copy) => platform.database.read(`${copy}/AmountPayStatus`));

it('marks all copies of a place as paid, and takes no second payment', async () => {
  const page = await checkout();
  expect(await (await post(page, pays)).text()).toContain('£65.65 paid');
  expect(isPaid()).toEqual(['Paid', 'Paid', 'Paid']);
  expect(platform.database.read(`PaymentGatewayInfo/SchoolSession/${request.key}`)).toMatchObject({
    IsPaid: true,
    TransactionNo: request.key,
  });
  // The count is exact, so a second receipt for the same payment would fail here.
  expect(platform.mailbox.messages()).toHaveLength(1);
  expect(await checkout()).toContain('has already been paid');
});

it('takes no payment if the club has changed the fee', async () => {
  // The card page is opened before the fee changes, so the refusal has to come at the moment of
  // paying.
  const page = await checkout();
  // Only the last copy is changed, and that is enough for the payment to be refused.
  platform.database.merge(copies.at(-1)!, { SessionFee: '50.00', AmountDue: '50.00' });
  expect(await (await post(page, pays)).text()).toContain('has changed price');
  expect(isPaid()).toEqual(['Due', 'Due', 'Due']);
  // A new checkout with the same request is refused too, because the request still has the old
  // fee.
  expect(await checkout()).toContain('has changed price');
});

it("redirects the acquirer's page to the address that the app watches for", async () => {
  const address = `${platform.origin}/gateway/api/makeSchoolSessionPaymentUrl?key=${request.key}`;
  // After the redirect, url is the address of the card page. Only its path is kept because post
  // adds the origin.
  const { url } = await fetch(address);
  const response = await post(new URL(url).pathname, pays);
  // The address is what counts here, so the content of that page isn't checked.
  expect(response.url).toBe(`${platform.origin}/gateway/ssresponse.jsp`);
  expect(isPaid()).toEqual(['Paid', 'Paid', 'Paid']);
});
