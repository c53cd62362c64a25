/*
 * Each case builds a page's HTML, starts the title sync, and sends Ionic's event from one element
 * as if the member had just arrived there. The cases differ in where the visible heading is.
 */
import { TestBed } from '@angular/core/testing';
import { clubName } from '../../../settings/club-name.ts';
import { syncDocumentTitle } from './page-title.ts';

/**
 * The first panel is hidden by `inert`, the second is the selected tab. A heading in the second
 * comes after "Payments" in the document, so it wins as the last visible one.
 */
const tabBar = (payments: string, sessions = '') => `
  <div class="ion-page tabs">
    <h1>Payments</h1>
    <div role="tabpanel" inert>${sessions}</div>
    <div role="tabpanel">${payments}</div>
  </div>`;
const page = (name: string, classes = '') =>
  `<div class="ion-page ${classes}"><h1>${name}</h1></div>`;
/**
 * Without a heading of its own, the title comes from the `.ion-page` around it.
 */
const list = '<div class="ion-page list"></div>';

it.each([
  { opens: 'a page', pages: page('Login', 'login'), entered: '.login', name: 'Login' },
  { opens: 'a tab', pages: tabBar(list), entered: '.list', name: 'Payments' },
  {
    opens: 'a page while the one above is closing',
    pages: tabBar(list + page('Paid Details')),
    entered: '.list',
    name: 'Payments',
  },
  {
    opens: 'a tab with a deeper page',
    pages: tabBar(page('Paid Details'), page('Attendance')),
    entered: '.tabs',
    name: 'Paid Details',
  },
  {
    opens: 'a page over hidden ones',
    pages: `<div class="holder">${page('Profile')}${page('Family', 'ion-page-hidden')}</div>`,
    entered: '.holder',
    name: 'Profile',
  },
])('sets the title "$name" when the member opens $opens', ({ pages, entered, name }) => {
  document.body.innerHTML = pages;
  // Has to run before the event, because this adds the listener for it.
  TestBed.runInInjectionContext(syncDocumentTitle);
  document.querySelector(entered)?.dispatchEvent(new Event('ionViewDidEnter', { bubbles: true }));
  expect(document.title).toBe(`${name} · ${clubName}`);
});
