/*
 * Checks the payment list against a mocked answer from the Node service and venues that are stored
 * later. The open helper sets the address and the mock before it shows the page, because the page
 * sends its request while it is being shown, and it returns the sent requests so that a test can
 * check their bodies.
 */
import { TestBed } from '@angular/core/testing';
import { venuesPath } from '../../../club/venue/venue.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { PaymentHistory } from './payment-history.ts';

async function open(answer: unknown) {
  const family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  TestBed.inject(SharedServices).setnodeURL('/node');
  const sent = mockRequests({ 'POST /node/PaymentHistory/GroupSessions': answer });
  const page = await showPage(PaymentHistory);
  return { family, page, sent, element: page.nativeElement as HTMLElement };
}

const month = { TransactionDate: '2024-02-01', AmountPaid: '30.00', TotalFeesAmount: '30.00' };
/**
 * Mia's entry is one payment, while Leo's counts once for each of its three months: 1 + 3 = 4
 * transactions.
 */
const paid = [
  { FirstName: 'Mia', ClubKey: 'riverside', AmountPaid: '45', TotalFeesAmount: '50' },
  { FirstName: 'Leo', isMonthlySes: true, MonthsPaidFor: [month, month, month] },
];

it("counts each paid month, and shows the venue's name once it has loaded", async () => {
  const { family, page, sent, element } = await open({ data: [{ paid }] });
  expect(sent[0]?.body).toEqual({
    ParentClubKey: 'pc',
    MemberKey: 'sam',
    CoachKey: 'All',
    VenueKey: 'All',
    StartDate: '',
    SelectedMonth: '',
  });
  expect(element.querySelector('.count')?.textContent.trim()).toBe('4 Transactions');
  // Shows the 45 that was paid, with two decimals, and not the fee of 50.
  expect(element.textContent).toContain('£45.00');
  // No venues are stored yet. The payments must appear all the same, without waiting for the
  // names.
  expect(element.textContent).not.toContain('River');
  family.database.records.write(venuesPath('pc'), {
    riverside: { ClubShortName: 'River', IsEnable: true },
  });
  await waitUntilStable(page);
  expect(element.textContent).toContain('River');
});

// Three answers without payments: an empty list, an entry without paid, and no data at all.
it.each([{ data: [] }, { data: [{}] }, {}])(
  'shows "No payments yet" for the response %o',
  async (answer) => {
    const { element } = await open(answer);
    expect(element.textContent).toContain('No payments yet');
  },
);
