/*
 * Checks the address that `frameUrl` gives a frame. The app's page is on https unless a row sets
 * `app`, and only then does http stay http. Script and data addresses give undefined, also with
 * capitals or a leading space.
 */
import { frameUrl } from './safe-frame-urls.ts';

it.each([
  { address: 'https://video.example/7', page: 'https://video.example/7' },
  { address: 'http://video.example/7', page: 'https://video.example/7' },
  { address: 'http://video.example/7', app: 'http://localhost/', page: 'http://video.example/7' },
  { address: '/videos/7', page: 'https://app.example/videos/7' },
  { address: 'javascript:alert(1)', page: undefined },
  { address: ' JavaScript:alert(1)', page: undefined },
  { address: 'data:text/html,<script>alert(1)</script>', page: undefined },
  { address: undefined, page: undefined },
])('puts $address into a frame as $page', ({ address, app = 'https://app.example/', page }) => {
  expect(frameUrl(address, app)).toBe(page);
});
