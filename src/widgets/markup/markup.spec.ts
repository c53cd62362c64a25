/*
 * Shows texts through `clubMarkup` in a small host component. The first group compares the
 * resulting HTML; the second clicks a link and checks which pages were opened and whether the
 * browser's own navigation was stopped.
 */
import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { findAll, showPage } from '../../testing/screen.ts';
import { provideTestBrowser, type TestWebPage } from '../../testing/test-browser.ts';
import { Markup } from './markup.ts';

@Component({ template: '<p [clubMarkup]="text()"></p>', imports: [Markup] })
class Comment {
  readonly text = input.required<string>();
}

let pages: TestWebPage[];

// The array has to be new before the provider receives it, because the tests read the opened pages
// from this same array.
beforeEach(() => {
  pages = [];
  TestBed.configureTestingModule({ providers: [provideTestBrowser(pages)] });
  vi.spyOn(console, 'warn').mockImplementation(() => {}); // Angular names what it removes
});

/**
 * Written just as `innerHTML` returns it, with a `<tbody>` and quoted attributes. The parser would
 * add a missing `<tbody>`, and the comparison would fail.
 */
const table =
  '<table border="1" bgcolor="#ffc"><tbody><tr><td align="right">1</td></tr></tbody></table>';

it.each([
  { what: 'text', text: 'Tea & cake for <5', shown: 'Tea &amp; cake for &lt;5' },
  { what: 'bold and coloured text', text: '<b>A</b> <font color="red">B</font>' },
  { what: 'a picture', text: '<img src="/a.png" width="90" alt="A">' },
  { what: 'a table', text: table, shown: `<div class="wide">${table}</div>` },
  {
    what: 'classes',
    text: '<div class="loader"><b class="button">A</b></div>',
    shown: '<div><b>A</b></div>',
  },
  { what: 'a dialog', text: 'A<dialog open><b>Sign in</b></dialog>', shown: 'A' },
  { what: 'a role', text: '<b role="alertdialog">A</b>', shown: '<b>A</b>' },
  { what: "a page's heading", text: '<h1 title="A">A</h1>', shown: '<h2 title="A">A</h2>' },
  {
    what: 'styles and popovers',
    text: '<style>p { position: fixed }</style><b style="position: fixed" id="a" popover>A</b>',
    shown: '<b>A</b>',
  },
  {
    what: 'a form',
    text: '<form action="/a"><input name="a"><button>A</button></form>',
    shown: 'A',
  },
  {
    what: 'a class that only appears when the text is parsed again',
    text: '<form><math><mtext></form><form><mglyph><style></math><b class="loader">A</b>',
    shown: '<b>A</b>',
  },
])('keeps formatting, but nothing that could look like the app: $what', async (markup) => {
  await showPage(Comment, { text: markup.text });
  // Cases without `shown` have to come out unchanged.
  expect(findAll('p')[0]?.innerHTML).toBe(markup.shown ?? markup.text);
});

// Addresses are expected as written, so `/#/sessionlist` stays relative. `TEL:` counts as `tel:`
// because a link's `protocol` is in lower case.
it.each([
  { href: 'https://shop.example/a', opens: ['https://shop.example/a'] },
  { href: 'www.shop.example', opens: ['www.shop.example'] },
  { href: '/#/sessionlist', opens: ['/#/sessionlist'] },
  { href: 'data:text/html,Sign in', opens: ['data:text/html,Sign in'] }, // shows an error
  { href: 'mailto:ben@club.example', opens: [] },
  { href: 'TEL:+441234', opens: [] },
])('opens the link $href over the app: $opens', async ({ href, opens }) => {
  await showPage(Comment, { text: `<a href="${href}" target="_top"><b>Here</b></a>` });
  // The click starts on the `<b>` inside the link, so it must bubble to reach the listener on the
  // `<p>`. If it weren't cancelable, `defaultPrevented` would stay false.
  const tapped = new MouseEvent('click', { bubbles: true, cancelable: true });
  findAll('a b')[0]?.dispatchEvent(tapped);
  expect(pages.map(({ address }) => address)).toEqual(opens);
  // Links for other apps keep their default action, which is what opens those apps.
  expect(tapped.defaultPrevented).toBe(opens.length > 0);
});
