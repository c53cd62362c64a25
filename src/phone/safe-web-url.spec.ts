import { safeWebUrl } from './safe-web-url.ts';

it.each([
  { when: 'complete', address: 'https://club.example/a?b=1', page: 'https://club.example/a?b=1' },
  { when: 'relative to the app', address: '/a.html', page: 'https://app.example/a.html' },
  { when: 'in short', address: 'www.club.example/a', page: 'https://www.club.example/a' },
  { when: 'a host with a port', address: ' club.example:81', page: 'https://club.example:81/' },
  { when: 'a script', address: 'javascript:alert(1)' },
  { when: 'a script behind a blank', address: ' javascript:alert(1)' },
  { when: 'a script with a dot', address: 'javascript:alert(a.b)' },
  { when: 'a script in two lines', address: 'java\nscript:alert(1)' },
  { when: 'a page of its own', address: 'data:text/html,<script>alert(1)</script>' },
  { when: 'a mail address', address: 'mailto:office@club.example' },
  { when: 'unreadable', address: 'https://' },
  { when: 'empty', address: '' },
  { when: 'missing', address: undefined },
])('an address that is $when leads to $page', ({ address, page }) => {
  expect(safeWebUrl(address, 'https://app.example/home')).toBe(page);
});
