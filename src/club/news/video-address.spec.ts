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
