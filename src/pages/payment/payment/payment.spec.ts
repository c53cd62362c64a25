/*
 * Tests the page where the family selects what to pay for: its prices, what it passes on to the
 * next page, and what it does when prices can't be read. Before each test a new family signs in
 * and the club gets a 10% sibling discount, which some tests overwrite with another. Most expected
 * amounts follow from a fee of 84.00, less 8.40, which leaves 75.60.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { PaymentRow } from '../../../club/enrolment/checkout/payment-rows.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily, termToPay } from '../../../testing/paying-family.ts';
import { findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import { payment } from './payment.ts';

/** A row as the page gets it, with nothing selected yet. */
const rowOf = (child: 'Mia' | 'Leo', changes: object = {}) =>
  termToPay(child, { IsSelected: false, ...changes }) as PaymentRow;
/**
 * Shared by the tests, so the page must not change them. The first test checks this for Leo's row.
 */
const [mia, leo] = [rowOf('Mia'), rowOf('Leo')];
const discountsPath = 'Activity/pc/riverside/tennis/Discount';
const sibling = {
  DiscountCode: '1002',
  DiscountName: 'Sibling',
  PercentageValue: '10',
  IsActive: true,
};

let family: PayingFamily;
let page: ComponentFixture<payment>;

async function openPage(inputs: Readonly<Record<string, unknown>>): Promise<void> {
  page = await showPage(payment, inputs);
}

/**
 * With a price, these are the subtotal, the discount and the total. Without one, just two elements
 * are found, both empty.
 */
const amounts = () =>
  findAll('club-payment-summary dd, .footer > p > b').map((one) => one.textContent.trim());

/**
 * Also true if there is no button, because undefined is negated. It says something only while the
 * footer is shown.
 */
const canContinue = () => !findAll<HTMLButtonElement>('.footer button')[0]?.disabled;

/**
 * A selector or index that matches nothing is ignored here, so a wrong one shows up only in a
 * later expectation.
 */
async function tap(selector: string, index = 0): Promise<void> {
  findAll(selector)[index]?.click();
  await page.whenStable();
}

// The providers must be configured before the sign-in. The discount can be written last, because
// no page is open yet.
beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  family.database.records.write(discountsPath, { one: sibling });
});

it('passes on the selected items and their prices', async () => {
  await openPage({
    SelectedSession: { ClubName: 'Riverside', PaymentOption: 100 },
    sessionDetails: [mia, leo],
    AllSession: [mia, leo],
  });
  // Waits because the discounts are read first. With nothing selected, the price is known and is
  // zero, which differs from the empty texts of an unknown price.
  await vi.waitFor(() => expect(amounts()).toEqual(['£0.00', '£0.00', '£0.00']));
  await tap('.footer button');
  expect(toasts()).toEqual(['Please select sessions to continue']);

  // The second input belongs to Leo. His fee of 84.00 less 10% gives 75.60.
  await tap('input', 1);
  expect(amounts()).toEqual(['£84.00', '− £8.40', '£75.60']);
  expect(findAll('club-checkout-item-card')[1]?.textContent).toContain('Sibling (less 10%)');
  await tap('.footer button');
  // Mia's row is passed on too, marked as not selected. The totals are texts with two decimals,
  // while the row's SessionFee is '75.6' without the last zero.
  expect(family.opened).toMatchObject([
    [
      'PaymentDetail',
      {
        TotalAmountToPay: '75.60',
        SubTotalAmountBeforeDiscount: '84.00',
        DiscountAmount: '8.40',
        Description: 'Riverside-Group Session:Junior Tennis,Junior Tennis,Mia Hartley,Leo Hartley,',
        sessionDetails: [
          { MemberKey: 'mia', IsSelected: false },
          { MemberKey: 'leo', IsSelected: true, SessionFee: '75.6' },
        ],
        IsPayNow: false,
      },
    ],
  ]);
  // The rows of the previous page haven't changed.
  expect(leo).toEqual(rowOf('Leo'));
});

it('shows the early price of installments only if they are not all paid at once', async () => {
  const onTime = { ...sibling, DiscountCode: '1000', DiscountName: 'Early', PercentageValue: '5' };
  family.database.records.write(discountsPath, { one: onTime });
  const open = { IsActive: true, IsAvailable: true, AmountPayStatus: 'Due' };
  // The date is far ahead, so that the early price applies on whatever day the test runs.
  const part = { ...open, EarlyPaymentDate: '2099-01-01', TotalFeesAmount: '60.00' };
  const academy = rowOf('Mia', {
    PaymentOption: 104,
    Fee: '180.00',
    SessionFee: '180.00',
    Installment: ['One', 'Two', 'Three'].map((name) => ({
      ...part,
      Key: name,
      InstallmentName: name,
      AmountDue: '60.00',
    })),
  });
  const rows = () => texts('.installment');
  await openPage({ SelectedSession: { PaymentOption: 104 }, sessionDetails: [academy] });
  await vi.waitFor(() => expect(amounts()).toHaveLength(3));
  // Pays everything at once: 3 × 60.00 = 180.00, with no early discount.
  await tap('.choice input');
  expect([rows(), amounts().at(-1)]).toEqual([
    ['One £60.00', 'Two £60.00', 'Three £60.00'],
    '£180.00',
  ]);

  // Takes the third installment out, which ends paying all at once. The other two now get 5% off:
  // 60.00 − 3.00 = 57.00 each, together 114.00.
  await tap('.installment input', 2);
  expect(rows()[0]).toMatch(/Discount Applied Early - 5 % £3.00.*£57.00/);
  expect(amounts().at(-1)).toBe('£114.00');
});

it('shows no price if the discounts cannot be read, and lets the member try again', async () => {
  allowLoggedError('A read failed');
  family.database.failingReads = [discountsPath];
  await openPage({ sessionDetails: [mia], AllSession: [mia, leo], IsPayNow: true });
  // A failed read must not look like one that is still running, so the loader has to be gone.
  expect(document.querySelector('.loader')).toBeNull();
  expect([amounts(), canContinue()]).toEqual([['', ''], false]);

  family.database.failingReads = [];
  await tap('club-list-status button');
  // Nothing was tapped in the list, although the row came in as not selected: the page has
  // selected its single item itself.
  await vi.waitFor(() => expect(amounts()).toEqual(['£84.00', '− £8.40', '£75.60']));
  await tap('.footer button');
  expect(family.opened).toMatchObject([['PaymentDetail', { IsPayNow: true }]]);
});

describe('dates of a weekly session', () => {
  const date = { ...mia, PaymentOption: 102, WeeklySessionKey: 'one', SessionDate: '07-Mar-2025' };
  const session = {
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    CoachKey: 'ben',
    $key: 'weekly',
    PaymentOption: '102',
    AmountToShow: '84',
  };
  // Spells out the whole request, so the test also fixes the number of dates, the member and the
  // fee that are sent.
  const endpoint =
    'GET /nest/session/weekly/discounts?ParentClubKey=pc&ClubKey=riverside&CoachKey=ben&SessionKey=weekly&NoOfSessions=1&MemberKey=mia&Fee=84.00';

  it('get the discounts that the platform has calculated', async () => {
    const advance = { IsAdvBookAvailable: true, DiscountAmt: '4' };
    // The first entry describes a discount, and the second holds the final deduction of 4, which
    // turns 84.00 into 80.00. Only the first is expected in the session's Discount list later.
    mockRequests({ [endpoint]: [advance, { FinalDisc: '4' }] });
    await openPage({ SelectedSession: session, sessionDetails: [date] });
    await vi.waitFor(() => expect(amounts()).toEqual(['£84.00', '− £4.00', '£80.00']));
    await tap('.footer button');
    expect(family.opened).toMatchObject([
      [
        'WeeklypaymentPage',
        { TotalAmountToPay: '80.00', SelectedSession: { Discount: [advance] } },
      ],
    ]);
  });

  it("can't be paid until the platform has returned their price", async () => {
    allowLoggedError('A read failed');
    mockRequests({ [endpoint]: new Error('No connection') });
    await openPage({ SelectedSession: session, sessionDetails: [date] });
    // The fee of 84.00 is known here, but it must not be shown or paid as long as the discounts
    // are unknown.
    expect([amounts(), canContinue()]).toEqual([['', ''], false]);
  });
});

/**
 * IsActive false marks the month as cancelled, so a list with only this row counts as empty.
 */
const cancelled = { PaymentOption: 101, MonthlySessionKey: 'Mar-2025', IsActive: false };
it.each([
  { opened: 'from a menu', inputs: {} },
  {
    opened: 'for months that are all cancelled',
    inputs: { sessionType: 'monthly', sessionDetails: [rowOf('Mia', cancelled)] },
  },
])('shows that there is nothing to pay when opened $opened', async ({ inputs }) => {
  await openPage(inputs);
  expect(findAll('club-list-status')[0]?.textContent).toContain('Nothing to pay');
  // Without a footer there is no button to continue with.
  expect(findAll('.footer')).toEqual([]);
});

it('removes a discount that has ended while the page was open', async () => {
  const onTime = { ...sibling, DiscountCode: '1000', DiscountName: 'Early' };
  family.database.records.write(discountsPath, { one: onTime });
  // The last day for the discount is today, so it still counts when the page opens.
  await openPage({ sessionDetails: [rowOf('Mia', { PayByDate: today() })] });
  await vi.waitFor(() => expect(amounts()).toEqual(['£84.00', '− £8.40', '£75.60']));
  // No record changes here. The price goes back to 84.00 only because time has passed, so the page
  // must work out its discounts again when the member returns.
  await comeBackAfter(1);
  expect(amounts()).toEqual(['£84.00', '£0.00', '£84.00']);
});
