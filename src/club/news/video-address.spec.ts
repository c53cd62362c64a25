/*
 * Checks which player and which picture a video's address leads to, both for pages that the club
 * enters and for the viewer, which recognises more forms. The settings below are passed in, so the
 * results don't depend on those of a club.
 */
import { embedAddress, sharedVideoPicture, videoPicture } from './video-address.ts';

const youTube = 'https://www.youtube.com/embed/abc123';
const facebook = 'http://www.facebook.com/video/embed?video_id=42';
const noPicture = '/video.jpg';
const videos = {
  youTube: {
    playerURL: 'https://www.youtube.com/embed/{id}',
    pictureURL: 'https://img.youtube.com/vi/{id}/0.jpg',
  },
  facebook: {
    playerURL: 'http://www.facebook.com/video/embed?video_id={id}',
    pictureURL: 'https://graph.facebook.com/{id}/picture',
  },
  pictureURL: noPicture,
};
const picture = 'https://img.youtube.com/vi/abc123/0.jpg';

// The id is the last non-empty part of the path, so a final slash or a query makes no difference:
// /club/videos/42/?t=5 gives 42. Addresses without an id or with another host stay as they are.
// Hosts must match exactly, which is why m.facebook.com isn't converted.
it.each([
  { of: 'https://youtu.be/abc123', player: youTube, shows: picture },
  { of: 'https://youtu.be/abc123/', player: youTube, shows: picture },
  { of: 'https://youtu.be/abc123?t=12', player: youTube, shows: picture },
  { of: 'https://youtu.be/', player: 'https://youtu.be/', shows: noPicture },
  { of: 'https://www.facebook.com/club/videos/42/', player: facebook, shows: noPicture },
  { of: 'https://www.facebook.com/club/videos/42', player: facebook, shows: noPicture },
  { of: 'https://www.facebook.com/club/videos/42/?t=5', player: facebook, shows: noPicture },
  ...[
    'https://www.youtube.com/watch?v=abc123',
    youTube,
    'https://m.facebook.com/club/videos/42/',
    'https://video.example/7',
    '/videos/7.html',
    '',
  ].map((of) => ({ of, player: of, shows: noPicture })),
])('plays $of at $player and shows the picture $shows', ({ of, player, shows }) => {
  expect([embedAddress(of, 'club', videos), videoPicture(of, videos)]).toEqual([player, shows]);
});

// For YouTube pages the v parameter takes precedence over the path, so watch?v=abc123 gives
// abc123, not "watch". A player's address leads to itself.
it.each([
  { of: 'https://youtu.be/abc123?t=12', player: youTube },
  { of: 'https://www.youtube.com/watch?v=abc123&t=12', player: youTube },
  { of: youTube, player: youTube },
  { of: 'https://www.facebook.com/club/videos/42/', player: facebook },
  { of: facebook, player: facebook },
])('the viewer plays $of at $player', ({ of, player }) => {
  expect(embedAddress(of, 'viewer', videos)).toBe(player);
});

// The short link has a player, but isn't the player's own address, so it gets the default picture.
it.each([
  { address: youTube, shows: 'http://img.youtube.com/vi/abc123/0.jpg' },
  { address: facebook, shows: 'https://graph.facebook.com/42/picture' },
  { address: 'https://youtu.be/abc123', shows: noPicture },
  { address: 'https://video.example/7', shows: noPicture },
])('shares $address with the picture $shows', ({ address, shows }) => {
  expect(sharedVideoPicture(address, videos)).toBe(shows);
});
