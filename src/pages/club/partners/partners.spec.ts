/*
 * Checks the partners page with partner and picture records chosen by the test. `open` stores
 * both, signs the family in and renders the page; `element` and `names` then look at the result.
 * Web pages that a click opens are collected in `webPages`.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { partnerPicturesPath, partnersPath } from '../../../club/partner/partner.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import { PartnersPage } from './partners.ts';

let page: ComponentFixture<PartnersPage>;
/**
 * The test browser gets this very array, so `open` has to assign a new one before it configures
 * the providers.
 */
let webPages: TestWebPage[];

const element = () => page.nativeElement as HTMLElement;
const names = () => [...element().querySelectorAll('li')].map((row) => row.textContent.trim());

/**
 * Takes any JSON, so that a test can also store a missing or malformed record. Call it once per
 * test, because `TestBed` can't be configured again after the page was created.
 */
async function open(partners: Json, pictures: Json): Promise<void> {
  webPages = [];
  const family = new PayingFamily();
  family.database.records.write(partnersPath('pc'), partners);
  family.database.records.write(partnerPicturesPath('pc'), pictures);
  TestBed.configureTestingModule({
    providers: [...family.providers, provideTestBrowser(webPages)],
  });
  await family.signIn();
  page = await showPage(PartnersPage);
}

it('lists the active partners below the first picture, and opens their web pages', async () => {
  // `Bank` is inactive, and `Brewery` carries the text `'true'` instead of the boolean, so neither
  // is listed. `Bikes` is listed but has no address.
  await open(
    {
      a: { DisplayName: 'Bakery', RedirectedURL: 'https://bakery.example', IsActive: true },
      b: { DisplayName: 'Bank', RedirectedURL: 'https://bank.example', IsActive: false },
      c: { DisplayName: 'Brewery', IsActive: 'true' },
      d: { DisplayName: 'Bikes', IsActive: true },
    },
    { one: { ImageUrl: '/first.svg' }, two: { ImageUrl: '/second.svg' } },
  );
  expect(names()).toEqual(['Bakery', 'Bikes']);
  expect(element().querySelector('club-picture img')?.getAttribute('src')).toBe('/first.svg');
  // Clicks whatever buttons the rows offer: only the bakery may open a page, as `Bikes` has
  // nowhere to go.
  for (const button of element().querySelectorAll<HTMLElement>('main button')) button.click();
  expect(webPages.map(({ address }) => address)).toEqual(['https://bakery.example']);
});

it('ignores an invalid picture record, and says when there are no partners', async () => {
  // The picture record is a plain text here, where the page expects an object of pictures by key.
  await open(null, '/first.svg');
  expect(element().querySelector('club-picture img')).toBeNull();
  expect(element().textContent).toContain('Nothing here yet');
});
