/*
 * Checks which addresses `webAddress` resolves against a fixed app page, and that the rest give
 * undefined.
 */
import { webAddress } from './web-address.ts';

it.each([
  { when: 'complete', address: 'https://club.example/a?b=1', page: 'https://club.example/a?b=1' },
  { when: 'relative to the app', address: '/a.html', page: 'https://app.example/a.html' },
  { when: 'a script', address: 'javascript:alert(1)' },
  { when: 'a script behind a blank', address: ' javascript:alert(1)' },
  { when: 'a page of its own', address: 'data:text/html,<script>alert(1)</script>' },
  { when: 'unreadable', address: 'https://' },
  { when: 'empty', address: '' },
  { when: 'missing', address: undefined },
])('an address that is $when leads to $page', ({ address, page }) => {
  // The app's address is passed in, so the result doesn't depend on the `document.baseURI` of the
  // test environment.
  expect(webAddress(address, 'https://app.example/home')).toBe(page);
});
