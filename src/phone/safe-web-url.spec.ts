/*
 * Runs `safeWebUrl` over a table of addresses, each resolved against the same app page. Rows
 * without `page` expect undefined.
 */
import { safeWebUrl } from './safe-web-url.ts';

it.each([
  { kind: 'complete', address: 'https://club.example/a?b=1', page: 'https://club.example/a?b=1' },
  { kind: 'relative to the app', address: '/a.html', page: 'https://app.example/a.html' },
  { kind: 'without https://', address: 'www.club.example/a', page: 'https://www.club.example/a' },
  { kind: 'a host with a port', address: ' club.example:81', page: 'https://club.example:81/' },
  { kind: 'a script', address: 'javascript:alert(1)' },
  { kind: 'a script after a space', address: ' javascript:alert(1)' },
  { kind: 'a script with a dot', address: 'javascript:alert(a.b)' },
  { kind: 'a script on two lines', address: 'java\nscript:alert(1)' },
  { kind: 'a data URL', address: 'data:text/html,<script>alert(1)</script>' },
  { kind: 'an email address', address: 'mailto:office@club.example' },
  { kind: 'incomplete', address: 'https://' },
  { kind: 'empty', address: '' },
  { kind: 'missing', address: undefined },
])('turns an address that is $kind into $page', ({ address, page }) => {
  expect(safeWebUrl(address, 'https://app.example/home')).toBe(page);
});
