/*
 * Tests the voucher page for Mia, a child who has a place in a school session. Before each test a
 * new family signs in and books the place, and the test then opens the page with the inputs it
 * needs. A submitted voucher has to show up in the request to the server, in the stored copies of
 * the place and in the notifications.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { noRecipients } from '../../../club/notification/staff-notifier.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { mockRequests, staffPushEndpoint } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { bookSchool, miasCopies, schoolPlace } from '../../../testing/school-place.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { SclChildcarepaymentPage } from './sclchildcarepayment.ts';

let family: PayingFamily;
let page: ComponentFixture<SclChildcarepaymentPage>;

const element = (selector: string) =>
  (page.nativeElement as HTMLElement).querySelector<HTMLElement>(selector);

async function openPage(inputs: object): Promise<void> {
  page = await showPage(SclChildcarepaymentPage, inputs);
}

beforeEach(async () => {
  mockRequests({ [staffPushEndpoint]: 'Success' });
  family = new PayingFamily();
  // The providers have to be configured before anything is injected, because `TestBed` refuses
  // changes after that.
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  bookSchool(family);
});

// The office gets a notification only if `SendTo` has a key for it. With an empty key only the
// member gets one. The coach is among the recipients in both cases, but no inbox is expected for
// him.
it.each([
  { allowed: true, Key: 'pc', inboxes: ['Member', 'ParentClub'] },
  { allowed: false, Key: '', inboxes: ['Member'] },
])('records a voucher and an office notification: $allowed', async ({ Key, inboxes }) => {
  // Answers the dialog with a yes, so the submit can go on without a tap.
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
  const SendTo = {
    Admin: { ...noRecipients().Admin, Key, Messages: ['Mia has paid'] },
    Coaches: [{ Key: 'ben', Tokens: [], Messages: ['Mia has paid'] }],
  };
  const sessionDetails = { ...schoolPlace, MemberKey: 'mia', MemberClubKey: 'riverside' };
  await openPage({ sessionDetails, TotalAmountToPay: '65.00', SendTo });
  // The page provides `PaymentParties` itself, so the instance it uses has to come from the
  // injector of the page and not from `TestBed`.
  const { club } = page.debugElement.injector.get(PaymentParties);
  // The setups arrive some time after the page has opened. The tap has to wait for them, as the
  // notifications are checked below.
  await vi.waitFor(() => expect(club().notificationSetups).toHaveLength(3));
  element('.footer .button:last-child')?.click();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(family.requests('SchoolSession')).toMatchObject([
    [expect.any(String), { PaymentMode: 'Childcare', TotalAmount: '65.00' }],
  ]);
  // The place is stored more than once, and all these copies have to agree on how it was paid.
  for (const copy of miasCopies) {
    expect(family.read(copy)).toMatchObject({ PaidBy: 'Childcare', CashPayTo: '' });
  }
  expect(Object.keys(family.read('Notification') ?? {})).toEqual(inboxes);
});

it('records no voucher if the club has changed the fee', async () => {
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
  const sessionDetails = { ...schoolPlace, MemberKey: 'mia', MemberClubKey: 'riverside' };
  await openPage({ sessionDetails, TotalAmountToPay: '65.00' });
  // The page was opened with a total of 65.00, and one copy of the place now says 50.00. The fee
  // from the input no longer matches, which has to stop the voucher before any request goes out.
  family.database.records.merge(miasCopies[2]!, { SessionFee: '50.00', AmountDue: '50.00' });
  // Lets the page take in the new fee before the tap.
  await page.whenStable();
  element('.footer .button:last-child')?.click();
  await vi.waitFor(() => expect(toasts().join()).toContain('has changed price'));
  expect(family.requests('SchoolSession')).toEqual([]);
});

it('has nothing to submit without a place', async () => {
  // Without `sessionDetails` there is no place to pay for, so the buttons are left out altogether.
  await openPage({});
  expect(element('main')?.textContent).toContain('Nothing to pay');
  expect(element('.footer')).toBeNull();
});
