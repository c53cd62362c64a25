/*
 * Opens the bank transfer page with an entry for Mia and checks what a submitted transfer leaves
 * behind: the request, both stored copies of the entry, the toast and the reset of the pages.
 * Every test starts signed in, with a new family, a tournament, one bank account and a
 * confirmation that is answered with yes. A test calls open before submit, because submit works on
 * the page that open has stored.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { addTournament, entryCopies, miasEntry } from '../../../testing/tournament.ts';
import { TournamentBacs } from './tournament-bacs.ts';

/**
 * Both paths at which Mia's entry in the group 'last' is stored. A save has to write both or
 * neither.
 */
const copies = entryCopies('last', 'mia');

let family: PayingFamily;
let page: ComponentFixture<TournamentBacs>;

const element = () => page.nativeElement as HTMLElement;

async function open(entry: object = miasEntry): Promise<void> {
  page = await showPage(TournamentBacs, { TournamentMemberObj: entry, SelectedMemberKey: 'mia' });
}

/**
 * Doesn't wait for the save that the click starts, so callers poll for its result.
 */
async function submit(message: string): Promise<void> {
  await enter('textarea', message);
  element().querySelector<HTMLElement>('.footer .button:last-child')!.click();
}

beforeEach(async () => {
  family = new PayingFamily();
  addTournament(family);
  const accounts = 'BankDetails/Type2/pc/elsewhere/ActivityBankDetails/tennis';
  family.database.records.write(accounts, { one: { AccountName: 'QRN Tennis' } });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // Comes after configureTestingModule, because the providers can't be changed once something has
  // been injected.
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
});

it('records a transfer with the entry, for the club to verify', async () => {
  await open();
  expect(element().textContent).toContain('QRN Tennis');
  await submit('');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // The default keeps the destructuring from throwing if no request was saved.
  const [[, request] = ['', {}]] = family.requests('Tournament/open');
  expect(request).toMatchObject({
    PaymentMode: 'BACS',
    SubTotalAmount: '12.00',
    PaymentOption: 100,
  });
  for (const copy of copies) {
    expect(family.read(copy)).toMatchObject({
      ...miasEntry,
      AmountPayStatus: 'Pending Verification',
      PaymentGatewayInfo: request,
    });
  }
  expect(toasts()).toEqual(['BACS payment successfully done, Thank you']);
});

it("keeps the message if the payment can't be saved", async () => {
  allowLoggedError('A write failed');
  await open();
  // Set after the page has opened, so that it's the submitted transfer that fails.
  family.database.failingWrites = ['Member'];
  await submit('On Monday');
  await vi.waitFor(() => expect(toasts()).toEqual([expect.stringContaining("couldn't save")]));
  expect(element().querySelector('textarea')?.value).toBe('On Monday');
  expect([family.opened, family.requests('Tournament/open')]).toEqual([[], []]);
  expect(copies.map((copy) => family.read(copy))).toEqual([null, null]);
});

it('has nothing to pay without an entry', async () => {
  await open({});
  expect(element().textContent).toContain('Nothing to pay');
});
