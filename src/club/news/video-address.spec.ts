import { webAddress } from '../../services/common/web-address.ts';
import { embedAddress } from './video-address.ts';

it.each([
  { of: 'https://youtu.be/abc123', player: 'https://www.youtube.com/embed/abc123' },
  { of: 'https://youtu.be/abc123?t=12', player: 'https://www.youtube.com/embed/abc123' },
  {
    of: 'https://www.facebook.com/club/videos/42/',
    player: 'http://www.facebook.com/video/embed?video_id=42',
  },
  {
    of: 'https://www.facebook.com/club/videos/42',
    player: 'http://www.facebook.com/video/embed?video_id=videos',
  },
  {
    of: 'https://www.youtube.com/watch?v=abc123',
    player: 'https://www.youtube.com/watch?v=abc123',
  },
  { of: 'https://video.example/7', player: 'https://video.example/7' },
  { of: '/videos/7.html', player: '/videos/7.html' },
])('the player of $of is $player', ({ of, player }) => {
  expect(embedAddress(of)).toBe(player);
});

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
  expect(webAddress(address, 'https://app.example/home')).toBe(page);
});
