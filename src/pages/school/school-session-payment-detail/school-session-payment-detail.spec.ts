/*
 * Runs the payment page for a booked school place through its ways to pay, with an in-memory
 * database, mocked requests and a fake browser. Before each test Sam signs in and a place for Mia
 * is stored in three copies. A test opens the page, picks a method with payBy, and then plays the
 * part of the bank or server by changing records or by loading and closing the fake web page. The
 * outcome is read from the payment requests, the copies of the place, the sent forms and the pages
 * opened, where a reset marks the end of the payment.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { SchoolPayment } from '../../../club/school/payment/school-payment.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  mockRequests,
  parseFormsTo,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { bookSchool, mia, miasCopies, schoolPlace } from '../../../testing/school-place.ts';
import { enter, findAll, showPage, tap, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { SchoolSessionPaymentDetail } from './school-session-payment-detail.ts';

/**
 * These keys both register the mocked answers and pick out the sent forms, so the two cannot drift
 * apart.
 */
const endpoints = {
  checkout: 'POST /nest/schoolsession/createPaymentSession',
  mail: emailEndpoint('SendSchoolSessionPaymentMail'),
  push: staffPushEndpoint,
};
const gateway = `${location.origin}/gateway/`;
/**
 * Accepts months and days of one or two digits, such as 2025-1-8.
 */
const date = expect.stringMatching(/^\d{4}-\d{1,2}-\d{1,2}$/) as string;

let family: PayingFamily;
let page: ComponentFixture<SchoolSessionPaymentDetail>;
let pages: TestWebPage[];
let sent: readonly SentRequest[];

/**
 * The stored payment requests as pairs of key and record. The key matters too, since it links a
 * request to the checkout, the bank's page and the paid place.
 */
const requests = () => family.requests('SchoolSession');

async function openPage(inputs: object = { SchoolSession: schoolPlace, MemberObject: mia }) {
  page = await showPage(SchoolSessionPaymentDetail, inputs);
  // Waits for either the ways to pay or a status message, so that it works for a page with nothing
  // to pay as well.
  await vi.waitFor(() => expect(findAll('.choice, club-list-status')).not.toEqual([]));
}

/** Pays once the staff to notify have loaded. */
async function payBy(method: string): Promise<void> {
  // Taken from the page's own injector, to get the same instance that the page uses.
  const { sendTo } = page.debugElement.injector.get(SchoolPayment);
  // The recipients load separately from the ways to pay. Paying before the admin and the one coach
  // are there could lose their notifications.
  await vi.waitFor(() => expect([sendTo.Admin.Key, sendTo.Coaches.length]).toEqual(['pc', 1]));
  await tap(method);
  findAll('.footer .button').at(-1)!.click();
}

/**
 * The last button in the footer goes on and the first one cancels. This presses it without
 * waiting, for the form that opens after a method is chosen.
 */
const submit = () => findAll('.footer .button').at(-1)!.click();

beforeEach(async () => {
  pages = [];
  sent = mockRequests({
    [endpoints.checkout]: { status: 200, data: { sessionId: 'session' } },
    [endpoints.mail]: 'Success',
    [endpoints.push]: 'Success',
  });
  family = new PayingFamily();
  // The providers have to be configured before signing in, because TestBed accepts no more of them
  // once something has been injected.
  TestBed.configureTestingModule({ providers: [...family.providers, provideTestBrowser(pages)] });
  await family.signIn();
  bookSchool(family);
});

// The same place arrives in two shapes. The booking passes Key and a full person; the home screen
// passes $key, the member's keys inside the session and the whole name in FirstName. Both must
// lead to the same request.
it.each([
  { from: 'the booking', inputs: { SchoolSession: schoolPlace, MemberObject: mia } },
  {
    from: 'the home screen',
    inputs: {
      SchoolSession: {
        ...schoolPlace,
        Key: undefined,
        $key: 'after',
        MemberKey: 'mia',
        MemberClubKey: 'riverside',
        ParentMemberKey: 'sam',
        IsSchoolMember: false,
      },
      MemberObject: { FirstName: 'Mia Hartley', LastName: '' },
    },
  },
])('pays by card for a place from $from', async ({ inputs }) => {
  await openPage(inputs);
  expect(findAll('.choice')).toHaveLength(6);
  await payBy('Card');
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  // The defaults let a missing request fail in the assertion below, with a readable difference,
  // and not while it is being unpacked.
  const [[key, request] = ['', {}]] = requests();
  expect(request).toEqual({
    PaymentMode: 'Online',
    PaymentCardType: '',
    ExtraCharge: '0.00',
    TotalAmount: '65.00',
    SubTotalAmount: '65.00',
    IsPaid: false,
    TransactionNo: '',
    OrderNo: expect.stringMatching(/^ABC\d+$/) as string,
    SessionDetails: expect.any(Object) as object,
  });
  // The details are stored under a key of their own, so just the values are compared.
  expect(Object.values((request as { SessionDetails: object }).SessionDetails)).toEqual([
    {
      SessionKey: 'after',
      ActivityKey: 'tennis',
      CoachKey: 'ben',
      ClubKey: 'riverside',
      CoachName: 'Ben Okoro',
      FinancialYearKey: 'year',
      ParentClubKey: 'pc',
      SessionName: 'After-school Tennis',
      SessionFee: '65.00',
      AmountPaid: '65.00',
      MemberKey: 'mia',
      ParentMemberKey: 'sam',
      MemberClubKey: 'riverside',
      IsSchoolSessionMember: false,
      SessionSchoolKey: 'oakfield',
      IsPaid: false,
      PaymentDate: date,
      TransactionNo: '',
      DiscountAmount: '0',
    },
  ]);
  // The checkout gets the key of the stored request, which ties the card payment to that record.
  expect(parseFormsTo(sent, endpoints.checkout)).toEqual([
    {
      amount: '65.00',
      description: 'Oakfield Primary-School Session Payment@Mia Hartley',
      currency: 'GBP',
      parentclubKey: 'pc',
      clubKey: 'riverside',
      activityKey: 'tennis',
      setupKey: '0',
      paymentGatewayKey: key,
    },
  ]);
  // Stands for the server, which marks the place as paid while the card page is open. The page
  // notices once the card page closes.
  family.database.records.merge(miasCopies[2]!, { AmountPayStatus: 'Paid' });
  pages[0]!.close();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // The checkout is the one request sent: for this way to pay, the app itself sends neither a
  // receipt nor a push message.
  expect(sent).toHaveLength(1);
});

it('shows the latest fee with its own card charge, and pays that', async () => {
  family.database.records.merge('Activity/pc/riverside/tennis/PaymentSetup/0', {
    PaymentSubCategory: { one: { PaymentGatewaySubCategoryCode: '5000' } },
  });
  family.database.records.write('Club/Type2/pc/riverside/Charges', {
    one: { ChargeCode: 20002, AbsoluteValue: '0.20', PercentageValue: 2 },
  });
  await openPage();
  const amounts = () => findAll('.sum dd').map(({ textContent }) => textContent.trim());
  // The charge is 2% of the fee: 65.00 gives 1.30 and a total of 66.30. The absolute value of 0.20
  // is not added.
  expect(amounts()).toEqual(['£65.00', '£1.30', '£66.30']);
  // Changing the member's copy is enough, as the page follows that one. With a fee of 50.00 the
  // charge becomes 1.00, and the checkout must ask for the new total of 51.00.
  family.database.records.merge(miasCopies[2]!, { SessionFee: '50.00', AmountDue: '50.00' });
  await vi.waitFor(() => expect(amounts()).toEqual(['£50.00', '£1.00', '£51.00']));
  await payBy('Card');
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  expect(parseFormsTo(sent, endpoints.checkout)).toMatchObject([{ amount: '51.00' }]);
});

it('confirms a free place without a card', async () => {
  for (const path of miasCopies) {
    family.database.records.merge(path, { SessionFee: '0', AmountDue: '0.00' });
  }
  // Calls showPage directly and goes straight to the Confirm button, without waiting for ways to
  // pay.
  page = await showPage(SchoolSessionPaymentDetail, {
    SchoolSession: schoolPlace,
    MemberObject: mia,
  });
  await tap('Confirm');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  const [[key, request] = ['', {}]] = requests();
  // With nothing to collect, the request is stored as paid at once, and its own key serves as the
  // transaction number in the copies of the place.
  expect(request).toMatchObject({ TotalAmount: '0.00', IsPaid: true, TransactionNo: key });
  for (const copy of miasCopies) {
    expect(family.read(copy)).toMatchObject({ AmountPayStatus: 'Paid', TransactionNo: key });
  }
  expect([pages, sent]).toEqual([[], []]);
});

// A fee stored as '65' is shown as £65.00, but the request and the checkout must carry it as '65'.
// Formatting is for the screen and must not leak into the stored amounts.
it('keeps the format of the fee in the payment request', async () => {
  const whole = { ...schoolPlace, SessionFee: '65', AmountDue: '65' };
  for (const path of miasCopies) family.database.records.write(path, whole);
  await openPage({ SchoolSession: whole, MemberObject: mia });
  const amounts = findAll('.sum dd').map(({ textContent }) => textContent.trim());
  expect(amounts).toEqual(['£65.00', '£0.00', '£65.00']);
  await payBy('Card');
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  expect(requests()).toMatchObject([[{}, { TotalAmount: '65', SubTotalAmount: '65' }]]);
  expect(parseFormsTo(sent, endpoints.checkout)).toMatchObject([{ amount: '65' }]);
});

it("notifies the staff and the member once about a payment on the bank's page", async () => {
  await openPage();
  await payBy("Card, on the bank's page");
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  const [[key] = ['']] = requests();
  // The bank's page finds the payment by the key in its address, so the request has to be stored
  // before the page opens.
  expect(pages[0]!.address).toBe(`${gateway}api/makeSchoolSessionPaymentUrl?key=${key}`);
  // Reports that the browser has reached the gateway's response page. That alone does not prove
  // the payment; the record below does.
  pages[0]!.loaded.next(`${gateway}ssresponse.jsp`);
  const path = `PaymentGatewayInfo/SchoolSession/${key}`;
  family.database.records.merge(path, { IsPaid: true, TransactionNo: key });
  // Allows 3 seconds, because the default limit of waitFor is 1 second.
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]), 3000);

  // One email serves both the member and the club, with the two addresses joined by a comma.
  expect(parseFormsTo(sent, endpoints.mail)).toMatchObject([
    {
      CUSTOMER_NAME: 'Sam Hartley',
      PAYMENT_REF_NUMBER: expect.stringMatching(/^ABC/) as string,
      SUB_TOTAL_AMOUNT: '65.00',
      TOTAL_DISCOUNT_AMOUNT: '0.00',
      TOTAL_AMOUNT: '65.00',
      PAYMENT_METHOD: 'RealEx',
      CUSTOMER_EMAIL: 'sam@club.example,schools@qrn.example',
      'SESSION_DETAILS_FROM_ClIENT_SIDE[0][SessionName]':
        'After-school Tennis - Tue - 15:30 - Ben Okoro - Oakfield Primary',
    },
  ]);
  const message = 'Mia Hartley paid £65.00 for After-school Tennis:Tue:15:30 at Oakfield Primary';
  // Two messages, one for the admin and one for the coach. A third would mean that somebody was
  // told twice.
  expect(parseFormsTo(sent, endpoints.push).map(({ Message }) => Message?.trim())).toEqual([
    message,
    message,
  ]);
  // The staff are reached by push message alone; the database holds a notification for the member
  // and no other branch.
  expect(Object.keys(family.read('Notification') ?? {})).toEqual(['Member']);
});

it('sends the receipt in the background if the member closes the finished bank page', async () => {
  await openPage();
  await payBy("Card, on the bank's page");
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  pages[0]!.loaded.next(`${gateway}ssresponse.jsp`);
  await waitUntilStable(page);
  // The response page has loaded, but the request is not marked as paid yet, so the page must keep
  // waiting.
  expect(family.opened).toEqual([]);
  pages[0]!.close();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  const [[key] = ['']] = requests();
  const path = `PaymentGatewayInfo/SchoolSession/${key}`;
  // The confirmation arrives after the member has left the payment page. The receipt must still go
  // out, so the watch on the request has to outlive the page.
  family.database.records.merge(path, { IsPaid: true, TransactionNo: key });
  await vi.waitFor(() => expect(parseFormsTo(sent, endpoints.mail)).toHaveLength(1));
});

describe('a cash payment', () => {
  it('is pending in all copies of the place', async () => {
    await openPage();
    await payBy('Cash');
    // The toast appears before anything has been entered, because the cash form submits itself
    // once when it opens.
    await vi.waitFor(() => expect(toasts()).toEqual(['Please select who you handed the cash to']));
    await enter('select', 'Coach');
    submit();
    await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));

    // Skips the first stored request and takes the second, whose key is the one expected as
    // TransactionNo in the copies.
    const [, [key, request] = []] = requests();
    expect(request).toEqual({
      PaymentMode: 'Cash',
      TotalAmount: '65.00',
      SubTotalAmount: '65.00',
      IsPaid: false,
      TransactionNo: '',
      SessionDetails: expect.any(Object) as object,
    });
    // The amount moves from due to paid straight away, while the status says that it still has to
    // be verified. The request itself stays unpaid.
    for (const copy of miasCopies) {
      expect(family.read(copy)).toEqual({
        ...schoolPlace,
        PaidBy: 'Cash',
        CashPayTo: 'Coach',
        DiscountAmount: '0',
        AmountDue: '0',
        AmountPaid: '65.00',
        AmountPayStatus: 'Pending Verification',
        TransactionNo: key,
        TransactionDate: date,
        CommentsByUser: expect.any(Object) as object,
      });
      // The comment is the message that the form starts with, including a date such as 8-Jan-2025,
      // as the test leaves it unchanged.
      expect(JSON.stringify(family.read(`${copy}/CommentsByUser`))).toMatch(
        /"Paid by cash to the coach on \d{1,2}-\w{3}-\d{4}"/,
      );
    }
    const inbox = 'Notification/Member/pc/riverside/sam/Session/Notification';
    expect(Object.values(family.read(inbox) ?? {})).toMatchObject([
      { Message: 'Thank you', Purpose: 'SchoolSessionPayment' },
    ]);
    expect(toasts()).toContain('Cash payment request submitted successfully...');
  });

  it("is recorded in a school member's own record", async () => {
    const copies = [...miasCopies.slice(0, 2), 'SchoolMember/pc/mia/SchoolSession/after'];
    // Moves the third copy from the family's branch to the school member's. Removing the old one
    // lets the last assertion show that the payment does not create it again.
    family.database.records.write(miasCopies[2]!, null);
    bookSchool(family, copies);
    await signInSam({ IsSchoolMember: true });
    const person = { ...mia, ClubKey: '', IsSchoolMember: true };
    await openPage({ SchoolSession: schoolPlace, MemberObject: person });
    await payBy('Cash');
    await vi.waitFor(() => expect(findAll('select')).toHaveLength(1));
    await enter('select', 'Coach');
    submit();
    await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
    for (const copy of copies) expect(family.read(copy)).toMatchObject({ PaidBy: 'Cash' });
    expect(family.read(miasCopies[2]!)).toBeNull();
  });

  it('shows an error if it cannot be saved, and the place stays unpaid', async () => {
    allowLoggedError('A write failed');
    await openPage();
    await payBy('Cash');
    await vi.waitFor(() => expect(findAll('select')).toHaveLength(1));
    // Set after the form has opened, so that nothing but the saving of the payment can fail.
    family.database.failingWrites = ['Coach'];
    await enter('select', 'Coach');
    submit();
    await vi.waitFor(() => expect(toasts()).toContain('Cash payment failed...'));
    expect([family.opened, parseFormsTo(sent, endpoints.push)]).toEqual([[], []]);
    // The write fails for the coach's copy, and the other two must be untouched as well: a place
    // is never half paid.
    expect(miasCopies.map((copy) => family.read(copy))).toEqual(Array(3).fill(schoolPlace));
    findAll('.footer .button')[0]!.click();
    // Cancelling after the failure is still possible and leaves the page with a step back of 2.
    expect(family.opened).toEqual([['back', 2]]);
  });
});

it('records a transfer once the member has made it', async () => {
  // Answers the question whether the transfer has been made. It must be set before the method is
  // chosen.
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
  await openPage();
  await payBy('Bank transfer');
  await vi.waitFor(() => expect(findAll('textarea')).toHaveLength(1));
  submit();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // Like cash, a transfer waits for verification; the place records it as 'BACS'.
  expect(family.read(miasCopies[0]!)).toMatchObject({
    PaidBy: 'BACS',
    AmountPayStatus: 'Pending Verification',
  });
});

// Both forms remember the fee that was shown when they opened. Here that is 65.00, and the place
// costs 70.00 on submitting, so the payment is refused and the page resets.
it.each(['Cash', 'Bank transfer'])(
  'records no payment by %s if the fee changed while its form was open',
  async (method) => {
    vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
    await openPage();
    await payBy(method);
    await vi.waitFor(() => expect(findAll('textarea')).toHaveLength(1));
    if (method === 'Cash') await enter('select', 'Coach');
    family.database.records.merge(miasCopies[2]!, { SessionFee: '70.00', AmountDue: '70.00' });
    // Waits until the new fee is on the screen. The refusal therefore does not depend on the page
    // being out of date: the member agreed to the old amount.
    await vi.waitFor(() => expect(findAll('main')[0]?.textContent).toContain('70.00'));
    submit();
    await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
    expect(toasts().join()).toContain('After-school Tennis (Mia Hartley) has changed price');
    // The new fee went into the member's copy alone, so this copy must still be exactly as it was
    // booked.
    expect(family.read(miasCopies[0]!)).toEqual(schoolPlace);
  },
);

it('opens the page for a voucher', async () => {
  await openPage();
  await payBy('Childcare voucher');
  await vi.waitFor(() => expect(family.opened).toHaveLength(1));
  // A voucher is handled on a page of its own. It receives the place, the amounts and the staff to
  // notify, so that it need not load them again.
  expect(family.opened).toMatchObject([
    [
      'SclChildcarepaymentPage',
      {
        sessionDetails: { Key: 'after', MemberKey: 'mia', MemberClubKey: 'riverside' },
        TotalAmountToPay: '65.00',
        DiscountAmount: '0.00',
        SubTotalAmountBeforeDiscount: '65.00',
        SendTo: { Admin: { Key: 'pc' } },
      },
    ],
  ]);
});

it('offers no vouchers if the session does not accept them', async () => {
  // The setting comes from the stored session: the place passed to the page is the same as in the
  // other tests, which offer six ways to pay.
  family.database.records.write('SchoolSession/pc/after/AllowChildCare', false);
  await openPage();
  expect(findAll('.choice').map((one) => one.textContent)).not.toContain('Childcare voucher');
  expect(findAll('.choice')).toHaveLength(5);
});

it.each<{ what: string; change: Record<string, Json>; toast: string }>([
  {
    what: 'was paid on another phone',
    change: { AmountPayStatus: 'Paid' },
    toast: 'After-school Tennis (Mia Hartley) has already been paid.',
  },
  {
    what: 'was cancelled',
    change: { IsActive: false },
    toast: 'After-school Tennis (Mia Hartley) is no longer booked.',
  },
])('charges nothing for a place that $what', async ({ change, toast }) => {
  await openPage();
  // Changed after the page has loaded, so paying has to check the place again before it stores a
  // request or contacts the checkout.
  family.database.records.merge(miasCopies[2]!, change);
  await payBy('Card');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect([requests(), sent, toasts()]).toEqual([[], [], [expect.stringContaining(toast)]]);
});

// Both the session and the person are needed. If either is absent, the page shows a message and no
// footer, so there is no button to pay with.
it.each([
  { when: 'without parameters', inputs: {} },
  { when: 'without the person', inputs: { SchoolSession: schoolPlace } },
])('has nothing to pay when it is opened $when', async ({ inputs }) => {
  await openPage(inputs);
  expect(findAll('main')[0]?.textContent).toContain('Nothing to pay');
  expect(findAll('.footer')).toEqual([]);
});
