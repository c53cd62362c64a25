/*
 * Runs the childcare voucher page against an in-memory family whose member is signed in and has
 * Mia booked. The setup comes first, then openPage stores the fixture that the element helper
 * reads, so a test has to open the page before it looks anything up. The tests cover the payment
 * instructions, a recorded payment, a failed write and a page without dues.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { mockRequests, staffPushEndpoint } from '../../../testing/mock-requests.ts';
import { PayingFamily, termToPay } from '../../../testing/paying-family.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { ChildcarepaymentPage } from './childcarepayment.ts';

const parentClub = 'ParentClub/Type2/pc';

let family: PayingFamily;
let page: ComponentFixture<ChildcarepaymentPage>;

/**
 * The assertion only silences the type checker. A selector without a match still gives null at run
 * time, which the last test relies on for the footer.
 */
const element = <E extends HTMLElement>(selector: string) =>
  (page.nativeElement as HTMLElement).querySelector<E>(selector)!;

async function openPage(items = [termToPay('Mia')]): Promise<void> {
  page = await showPage(ChildcarepaymentPage, { sessionDetails: items, TotalAmountToPay: '75.60' });
}

beforeEach(async () => {
  mockRequests({ [staffPushEndpoint]: {} });
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  family.book('mia');
});

it.each([
  { when: 'the club has given instructions', written: 'Ask the desk', shown: 'Ask the desk' },
  {
    when: 'the club has given none',
    written: '',
    shown: 'Please pay using the information given by',
  },
])('shows how to pay when $when', async ({ written, shown }) => {
  family.database.records.merge(parentClub, { ChildcareVoucherInstruction: written });
  await openPage();
  await vi.waitFor(() => expect(element('.card').textContent).toContain(shown));
});

it("records a payment that was made, with the member's comment", async () => {
  // The first answer is undefined, as if the question had been dismissed. Nothing may be recorded
  // then, and the page has to stay usable for the second attempt.
  const choose = vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValueOnce(undefined);
  await openPage();
  await enter('textarea', 'From both of us');
  element('.footer .button:last-child').click();
  await page.whenStable();
  expect(family.requests()).toEqual([]);

  choose.mockResolvedValue(true);
  // Two clicks in a row, without waiting in between, must leave a single request.
  element('.footer .button:last-child').click();
  element('.footer .button:last-child').click();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(family.requests()).toMatchObject([[expect.any(String), { PaymentMode: 'Childcare' }]]);
  // The copy is searched as JSON, so the line break before the member's words appears as a
  // backslash and an n, and the match ends at the closing quote.
  const [comment] = JSON.stringify(family.copies('mia')).match(/Childcare Payment made[^"]*/) ?? [];
  expect(comment).toMatch(/on \d+-\w{3}-\d{4}: £75\.60\\nFrom both of us$/);
});

it('stays on the page with an error when the payment cannot be recorded', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
  family.database.failingWrites = ['Coach'];
  await openPage();
  element('.footer .button:last-child').click();
  await vi.waitFor(() => expect(toasts()).toEqual(['Childcare payment failed...']));
  expect(family.opened).toEqual([]);
});

it('has nothing to submit if nothing is due', async () => {
  // The total passed in is still 75.60 here, so it is the empty list of items that removes the
  // footer.
  await openPage([]);
  expect(element('main').textContent).toContain('Nothing to pay');
  expect(element('.footer')).toBeNull();
});
