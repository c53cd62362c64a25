/*
 * Tests the bank transfer page along its two routes: an ordinary place, which the app records as a
 * payment request, and dates of a weekly session, which are sent to the platform. The outer setup
 * mocks the requests, signs the member in and answers the question about having paid with yes. The
 * nested group adds a date on offer and the inputs for a weekly booking. Tests open the page after
 * changing the data, and submit through the last button of the footer.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  mockRequests,
  parseFormsTo,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import { PayingFamily, termToPay } from '../../../testing/paying-family.ts';
import { enter, showPage, texts, toasts } from '../../../testing/screen.ts';
import { PayThroughBACS } from './pay-through-bacs.ts';

const weekly = 'POST /nest/session/weekly/v1/paybynoncard';
/**
 * Has to equal the request's whole query. The selected place in the weekly tests has no keys, so
 * those parameters are empty, and the fee of 75.60 is sent as the number 75.6.
 */
const discounts =
  'GET /nest/session/weekly/discounts?ParentClubKey=&ClubKey=&CoachKey=&SessionKey=&NoOfSessions=1&MemberKey=mia&Fee=75.6';
const booking = {
  description: 'Cardio-WeeklySession:Mia Hartley-Week 1',
  sessionkey: 'cardio',
  cochKey: 'ben',
  memberKey: 'mia',
  activityKey: 'tennis',
  setupKey: 'setup',
  WeeklySessions: [{ SessionKey: 'one', Amount: '8.50', SessionName: 'Week 1' }],
};

let family: PayingFamily;
let page: ComponentFixture<PayThroughBACS>;
let sent: readonly SentRequest[];

async function openPage(changes: Readonly<Record<string, unknown>> = {}): Promise<void> {
  page = TestBed.createComponent(PayThroughBACS);
  const inputs = { sessionDetails: [termToPay('Mia')], TotalAmountToPay: '75.60', ...changes };
  for (const [name, value] of Object.entries(inputs)) page.componentRef.setInput(name, value);
  // The bank details are read after the page opens. Until the list exists the lookup throws, and
  // waitFor tries again, so a test goes on once the account is on screen.
  await vi.waitFor(() => expect(element('dl').textContent).toContain('00-00-00'));
}

const element = <E extends HTMLElement>(selector: string) =>
  (page.nativeElement as HTMLElement).querySelector<E>(selector)!;
/**
 * Presses the last button, which is Cancel if the page offers no submission.
 */
const submit = () => element('.footer .button:last-child').click();

beforeEach(async () => {
  sent = mockRequests({
    [discounts]: [{ FinalDisc: '0' }],
    [weekly]: { status: '200', type: 'SUCCESS' },
    [staffPushEndpoint]: {},
  });
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // Stands for the member confirming that the transfer was made. Without this answer a submission
  // would stop before recording anything.
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
  family.book('mia');
});

it('records the transfer with a message, which must not be empty', async () => {
  await openPage();
  const message = element<HTMLTextAreaElement>('textarea');
  // The field starts with a ready message that holds the date and the payable total. A member can
  // replace it but not leave it empty.
  expect(message.value).toMatch(/^BACS Payment made on \d{1,2}-[A-Z][a-z]{2}-\d{4}: £75\.60$/);
  await enter('textarea', '');
  submit();
  await vi.waitFor(() => expect(toasts()).toEqual(['Please fill the comment field']));
  expect(family.requests()).toEqual([]);

  await enter('textarea', 'From our joint account');
  submit();
  // The second click comes while the first submission is still running and must not add another
  // request.
  submit();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(family.requests()).toMatchObject([[expect.any(String), { PaymentMode: 'BACS' }]]);
  expect(JSON.stringify(family.copies('mia'))).toContain('From our joint account');
});

it("can't be submitted if the club has entered no account", async () => {
  family.database.records.write('BankDetails', null);
  // Opens the page directly, because openPage waits for an account number that never appears here.
  page = await showPage(PayThroughBACS, { sessionDetails: [termToPay('Mia')] });
  expect(texts('.card')).toEqual(['Bank Details Ask the club for its account.']);
  expect(texts('.footer button')).toEqual(['Cancel']);
});

describe('dates of a weekly session', () => {
  // Option 102 on the item sends the submission down the weekly route. The booking, the selected
  // session and the club key are needed by that route alone.
  const dates = {
    sessionDetails: [
      termToPay('Mia', {
        PaymentOption: 102,
        PaymentFrom: 'paynow',
        WeeklySessionKey: 'one',
      }),
    ],
    SelectedSession: {
      PaymentOption: 102,
      AmountToShow: '75.60',
      Discount: [{ DiscountAmt: '1' }],
    },
    OtherDets: booking,
    ClubKey: 'riverside',
  };

  beforeEach(() => {
    // The date lies far in the future and costs the same 75.60 as the page's total, so the check
    // before the payment finds it still payable.
    const date = { SessionDate: '2099-03-05', EndTime: '10:00', AmountForNonMember: '75.60' };
    family.offer({ Sessions: { one: date } });
  });

  it('are booked by the platform', async () => {
    await openPage(dates);
    submit();
    await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
    // The platform takes form fields, so nested values arrive under flattened names such as
    // discount[0][DiscountAmt].
    expect(parseFormsTo(sent, weekly)[0]).toMatchObject({
      sessionkey: 'cardio',
      amount: '75.60',
      currency: 'GBP',
      parentclubKey: 'pc',
      clubKey: 'riverside',
      memberClubKey: 'riverside',
      'discount[0][DiscountAmt]': '1',
      'WeeklySessions[0][SessionName]': 'Week 1',
      'EmailObj[PAYMENT_METHOD]': 'BACS',
      'EmailObj[TOTAL_CHARGES_AMOUNT]': '0.00',
    });
    expect(toasts()).toEqual(['BACS payment successfully done, Thank you']);
    // The platform keeps the record on this route, so the app must not write a request of its own.
    expect(family.requests()).toEqual([]);
  });

  it.each([
    {
      when: 'the platform refuses with a reason',
      response: { status: 200, type: 'FAILED', message: 'Fully booked' },
      text: 'Fully booked',
    },
    {
      when: 'the platform refuses without a reason',
      response: { status: 500 },
      text: 'BACS payment failed...',
    },
    {
      when: 'the platform does not respond',
      response: new TypeError('Failed to fetch'),
      text: 'may have gone through',
    },
  ])('stay unpaid when $when', async ({ response, text }) => {
    allowLoggedError('The payment was not confirmed');
    // Replaces the earlier mocks. The discount request still has to succeed, or the test would
    // stop at the check and not reach the booking.
    mockRequests({ [discounts]: [{ FinalDisc: '0' }], [weekly]: response });
    await openPage(dates);
    submit();
    await vi.waitFor(() => expect(toasts()[0]).toContain(text));
    expect(family.opened).toEqual([]);
  });
});

it('has nothing to submit if nothing is due', async () => {
  page = TestBed.createComponent(PayThroughBACS);
  await page.whenStable();
  expect(element('main').textContent).toContain('Nothing to pay');
  expect(element('.footer')).toBeNull();
});
