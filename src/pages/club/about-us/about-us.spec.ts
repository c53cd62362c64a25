/*
 * Opens the club's description page with a given club record and checks its texts, the web pages
 * it opens and its navigation. `family.opened` records the navigation and `webPages` the opened
 * addresses, and `open` starts both afresh for each test.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { ParentClub } from '../../../club/parent-club/parent-club.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, tap } from '../../../testing/screen.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import { AboutUs } from './about-us.ts';

/**
 * `satisfies` checks the fields against `ParentClub` but keeps the exact type of the literal.
 */
const club = {
  AboutUs: { a: { AboutUsLine: 'We play.' }, b: { AboutUsLine: 'You too?' } },
  ContactPhone: '0118 496 0200',
  Website: 'https://www.qrn.example',
  CorporateAddressCity: 'Reading',
  TermUrl: 'https://www.qrn.example/terms',
} satisfies ParentClub;

let family: PayingFamily;
let page: ComponentFixture<AboutUs>;
let webPages: TestWebPage[];

const element = () => page.nativeElement as HTMLElement;
const entries = () =>
  [...element().querySelectorAll<HTMLElement>('.entries > *')].map((entry) =>
    entry.textContent.trim(),
  );

async function open(record: ParentClub): Promise<void> {
  webPages = [];
  family = new PayingFamily();
  family.database.records.write('ParentClub/Type2/pc', record);
  TestBed.configureTestingModule({
    providers: [...family.providers, provideTestBrowser(webPages)],
  });
  await family.signIn();
  // The page reads the club's key once, when it is created, so the key has to be set before
  // `showPage`.
  TestBed.inject(SharedServices).setParentclubKey('pc');
  page = await showPage(AboutUs);
}

it("shows the club's description and contact details", async () => {
  await open(club);
  expect([...element().querySelectorAll('main > p:not(.muted)')].map((p) => p.textContent)).toEqual(
    ['We play.', 'You too?'],
  );
  expect(entries()).toEqual(['0118 496 0200', 'www.qrn.example', 'Reading', 'Terms & Conditions']);
  await tap('www.qrn.example');
  expect(webPages.map(({ address }) => address)).toEqual(['https://www.qrn.example']);
});

it('goes back and opens the terms', async () => {
  await open(club);
  await tap('Terms & Conditions');
  expect(family.opened).toEqual([['back']]);
  expect(webPages.map(({ address }) => address)).toEqual(['https://www.qrn.example/terms']);
});

it('leaves out missing details, and stays open if there are no terms', async () => {
  // An empty phone number counts as missing and gets no entry. The entry for the terms stays even
  // without an address, and tapping it shows a toast.
  await open({ ContactPhone: '' });
  expect(entries()).toEqual(['Terms & Conditions']);
  const toast = vi.spyOn(TestBed.inject(Overlays), 'toast');
  await tap('Terms & Conditions');
  expect(toast).toHaveBeenCalledOnce();
  // Without terms the page neither goes back nor opens anything.
  expect([family.opened, webPages]).toEqual([[], []]);
});
