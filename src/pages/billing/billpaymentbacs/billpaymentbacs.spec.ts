/*
 * Tests the bank transfer page for a bill with a mock database and mock requests. `beforeEach`
 * signs in a family, adds a bill and stores a bank account, which must all exist before `open`
 * shows the page. The tests follow a submitted form from the confirm question to the request, the
 * bill's status and the navigation. They also compare the questions for known and unknown earlier
 * payments, and show the page without a bill.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { addBill, samsBill } from '../../../testing/bill.ts';
import { emailEndpoint, mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, tap } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { BillPaymentBacs } from './billpaymentbacs.ts';

let family: PayingFamily;
let page: ComponentFixture<BillPaymentBacs>;

const element = () => page.nativeElement as HTMLElement;

beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  addBill(family);
  // The first test looks for this account's name on the page, next to the amount.
  const accounts = 'BankDetails/Type2/pc/riverside/ActivityBankDetails/shop';
  family.database.records.write(accounts, { one: { AccountName: 'QRN Shop' } });
});

async function open(bill: object, confirmedRepeats?: ReadonlySet<string>): Promise<void> {
  page = await showPage(BillPaymentBacs, { Bill: bill, confirmedRepeats });
}

// An empty message must leave `Comments` out of the request. In the last case there is a message
// but the member declines, so nothing may be sent.
it.each([
  { message: '', comments: {}, isSure: true },
  { message: 'On Monday', comments: { Comments: 'On Monday' }, isSure: true },
  { message: 'Perhaps', comments: {}, isSure: false },
])('records a transfer if the member is sure: $isSure', async ({ message, comments, isSure }) => {
  mockRequests({
    [emailEndpoint('SendHolidayCampPaymentMail')]: 'Success',
  });
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(isSure);
  await open(samsBill);
  // The `s` flag lets `.*` run across line breaks between the amount and the account name.
  expect(element().textContent).toMatch(/£25.00.*QRN Shop/s);
  await enter('textarea', message);
  element().querySelector<HTMLElement>('.footer .button:last-child')!.click();
  await waitUntilStable(page);
  const fields = { PaymentMode: 'BACS', SubTotalAmount: '25', PaymentOption: 100 };
  const requests = family.requests('Billing/desk').map(([, request]) => request);
  expect(requests).toMatchObject(isSure ? [{ ...fields, ...comments }] : []);
  // `toMatchObject` accepts extra keys, so it wouldn't notice an empty `Comments`. This line does:
  // an empty message must give [false], and 'On Monday' [true].
  expect(requests.map((request) => 'Comments' in request)).toEqual(isSure ? [!!message] : []);
  // The bill's record is written only after a yes. It then waits for verification, because a
  // transfer can't be confirmed at once.
  expect(family.read('Bill/pc/riverside/shirt/shirt')).toEqual(
    isSure ? expect.objectContaining({ IsPaid: 'Pending Verification' }) : null,
  );
  expect(family.opened).toEqual(isSure ? [['reset']] : []);
});

// The page is told about order `pc1` only. If the stored payment is `pc1`, the usual question is
// enough, while `pc2` isn't in the set and adds 'Pay again?'.
it.each([
  { payment: 'the one that the member knows', OrderNo: 'pc1', questions: ['BACS Pay'] },
  { payment: 'from another phone', OrderNo: 'pc2', questions: ['BACS Pay', 'Pay again?'] },
])('asks $questions if the last payment is $payment', async ({ OrderNo, questions }) => {
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  const payment = {
    IsPaid: 'Pending Verification',
    PaymentInfo: { PaymentGatewayInfo: { OrderNo } },
  };
  family.database.records.write('Bill/pc/riverside/shirt/shirt', payment);
  mockRequests({ [emailEndpoint('SendHolidayCampPaymentMail')]: 'Success' });
  await open(samsBill, new Set(['pc1']));
  await tap('Submit');
  expect(confirm.mock.calls.map(([title]) => title)).toEqual(questions);
  // The member says yes to everything, so even two questions must lead to just one recorded
  // payment.
  expect(family.requests('Billing/desk')).toHaveLength(1);
});

it('has nothing to pay without a bill', async () => {
  // An empty object, rather than no input, checks that a bill without fields counts as no bill.
  await open({});
  expect(element().textContent).toContain('Nothing to pay');
});
