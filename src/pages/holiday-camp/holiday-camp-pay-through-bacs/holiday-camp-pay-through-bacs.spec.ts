/*
 * Walks one visit to the bank transfer page in order: an empty comment, a "no" to the question
 * whether the money was sent, then a "yes". Nothing may be recorded before the last step. After
 * it, one request covers both children's places, and each place waits for verification.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { bookCamps, campPlace } from '../../../testing/camp-place.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { HolidayCampPayThroughBACS } from './holiday-camp-pay-through-bacs.ts';

let family: PayingFamily;
let page: ComponentFixture<HolidayCampPayThroughBACS>;

const element = <E extends HTMLElement>(selector: string) =>
  (page.nativeElement as HTMLElement).querySelector<E>(selector)!;

/**
 * Relies on the submitting button being the last one in the footer.
 */
async function submit(message: string): Promise<void> {
  await enter('textarea', message);
  element('.footer .button:last-child').click();
}

it('records the transfer once the member has made it, without notifying anyone', async () => {
  const sent = mockRequests({});
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  bookCamps(family);
  await family.signIn();
  // The member answers "yes" by default; the refusal below replaces this for one call only.
  const hasPaid = vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
  page = await showPage(HolidayCampPayThroughBACS, {
    CampDetails: [campPlace('mia'), campPlace('leo')],
    TotalAmountToPay: '36.00',
  });
  expect(element<HTMLTextAreaElement>('textarea').value).toMatch(
    /^BACS Payment made on .*: £36.00$/,
  );

  await submit('');
  await vi.waitFor(() => expect(toasts()).toEqual(['Please fill the comment field']));
  hasPaid.mockResolvedValueOnce(false);
  await submit('From our joint account');
  // A refusal leaves nothing to wait for on the screen, so the page has to settle before the
  // absence of a request proves anything.
  await page.whenStable();
  expect(family.requests('HolidayCamp')).toEqual([]);

  await submit('From our joint account');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(family.requests('HolidayCamp')).toMatchObject([
    [expect.any(String), { PaymentMode: 'BACS', TotalAmount: '36.00', SubTotalAmount: '36.00' }],
  ]);
  for (const child of ['mia', 'leo']) {
    const place = family.read(`HolidayCamp/pc/summer/Member/${child}`);
    expect(place).toMatchObject({ PaidBy: 'BACS', AmountPayStatus: 'Pending Verification' });
    expect(JSON.stringify(place)).toContain('From our joint account');
  }
  // No web request left the phone and the database has no notification, so the staff hear nothing
  // from this step.
  expect([sent, family.read('Notification')]).toEqual([[], null]);
});
