/*
 * Tests the payment status page with a test family and its database. Each test calls openPage,
 * which writes the records, signs in and then shows the page, and afterwards compares the visible
 * rows or the pages that were opened. The family and the page are shared variables that openPage
 * replaces, so it has to run before any helper that reads the screen.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, tap, textOf } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { PaymentStatus } from './payment-status.ts';

const place = {
  IsActive: true,
  SessionName: 'Junior Tennis',
  CoachName: 'Ben Okoro',
  ActivityKey: 'tennis',
  TotalFeesAmount: 45,
};
const due = { ...place, AmountPayStatus: 'Due' };
/**
 * The month and day have no leading zeros, as the date text "5 - Mar - 2024" expected below must
 * cope with them.
 */
const paid = { ...place, AmountPayStatus: 'Paid', AmountPaid: 45, TransactionDate: '2024-3-5' };

let family: PayingFamily;
let page: ComponentFixture<PaymentStatus>;

/**
 * Record paths start below the club, for example "sam/Session". The refused paths are set before
 * the page opens, so that its first reads already fail.
 */
async function openPage(records: Readonly<Record<string, Json>>, refused: string[] = []) {
  family = new PayingFamily();
  family.database.failingReads = refused;
  for (const [path, record] of Object.entries(records)) {
    family.database.records.write(`Member/pc/riverside/${path}`, record);
  }
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(PaymentStatus);
}

const element = () => page.nativeElement as HTMLElement;
/** The place, the amount and the status of each row. */
const rows = () =>
  [...element().querySelectorAll('.row')].map((row) =>
    [...row.querySelectorAll('.who, .money b, .money b + span')].map(textOf).join(' '),
  );

/**
 * Sam is the member, with Leo and Mia as children. Leo has no places. Mia's orange place is
 * expected before her red one although it is written second, which fits an order by key.
 */
const children = {
  'sam/FamilyMember': { leo: { FirstName: 'Leo' }, mia: { FirstName: 'Mia' } },
  'mia/Session': { red: due, orange: { ...due, AmountPayStatus: 'Pending Verification' } },
};

it('lists pending and paid places, and opens their payment or its details', async () => {
  await openPage({ ...children, 'sam/Session': { old: paid, red: due } });
  expect(rows()).toEqual([
    'Junior Tennis Ben Okoro £45.00 Due',
    'Junior Tennis (Mia) Ben Okoro £45.00 Pending Verification',
    'Junior Tennis (Mia) Ben Okoro £45.00 Due',
  ]);
  // A payment that the club still has to verify has no Pay button.
  const buttons = [...element().querySelectorAll('.row')].map((row) => row.querySelector('button'));
  expect(buttons.map((pay) => pay?.textContent.trim())).toEqual(['Pay', undefined, 'Pay']);
  await tap('Pay for');
  // Paying for Sam's place also brings along a row for Mia. The list must have exactly two items,
  // so her two places don't both come with it. Taking the entry off with pop leaves only the
  // details page for the last check.
  expect(family.opened.pop()).toEqual([
    'payment',
    expect.objectContaining({
      SelectedSession: expect.objectContaining({ $key: 'red', MemberKey: 'sam' }),
      sessionDetails: [
        expect.objectContaining({ MemberKey: 'sam' }),
        expect.objectContaining({ MemberKey: 'mia' }),
      ],
    }),
  ]);

  await tap('Paid');
  expect(rows()).toEqual(['Junior Tennis Ben Okoro £45.00 5 - Mar - 2024']);
  await tap('Junior Tennis');
  expect(family.opened).toEqual([
    [
      'PaidDetails',
      { paidInformation: expect.objectContaining({ $key: 'old', MemberKey: 'sam' }) },
    ],
  ]);
});

it('shows changes while it is open, and closes its database reads', async () => {
  await openPage({ 'sam/Session': { red: due } });
  // Overwrites the due place with a paid one while the page is open. It has to leave the pending
  // list and appear under Paid without a reload.
  family.database.records.write('Member/pc/riverside/sam/Session/red', paid);
  await waitUntilStable(page);
  expect(rows()).toEqual([]);
  expect(element().textContent).toContain('No sessions to pay for');
  await tap('Paid');
  expect(rows()).toHaveLength(1);
  page.destroy();
  expect(family.database.openReads).toEqual([]);
});

// Refusing the whole Member branch leaves no rows, while refusing Leo's leaves Mia's two. After
// the retry both cases show two rows, because Leo has none to add.
it.each([
  { whose: 'the member', refused: 'Member', shown: 0 },
  { whose: 'one child', refused: 'Member/pc/riverside/leo', shown: 2 },
])(
  'shows the rest if the places of $whose cannot be read, and lets the member try again',
  async (read) => {
    // Has to come before openPage, where the refused read logs its error.
    allowLoggedError('A read failed');
    await openPage(children, [read.refused]);
    expect(rows()).toHaveLength(read.shown);
    expect(element().textContent).toContain("We can't reach the club");

    family.database.failingReads = [];
    await tap('Try again');
    await waitUntilStable(page);
    expect(rows()).toHaveLength(2);
    expect(element().textContent).not.toContain("We can't reach the club");
  },
);
