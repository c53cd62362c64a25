import { existsSync } from 'node:fs';
import { htmlResponse } from '../html.ts';
import type { Endpoint, Endpoints } from './endpoint.ts';

const styles = `
body { display: grid; place-items: center; height: 100vh; margin: 0; overflow: hidden; background: #000; }
body > * { grid-area: 1 / 1; }
img { width: 100%; height: 100%; object-fit: contain; }
button { width: 68px; height: 48px; border: 0; border-radius: 14px; background: #000a; color: #fff; font-size: 22px; cursor: pointer; }
.plays img { animation: camera 12s ease-in-out infinite alternate; }
.plays button { display: none; }
@keyframes camera { to { transform: scale(1.4); } }`;

const player: Endpoint = ({ pathParams: [video] }) =>
  htmlResponse(
    'Video',
    styles,
    `<img src="${pictureOf(video)}" alt="">
<button type="button" aria-label="Play" onclick="document.body.className = 'plays'">▶</button>`,
  );

const picture: Endpoint = ({ pathParams: [video] }) =>
  new Response(null, { status: 302, headers: { Location: pictureOf(video) } });

/** Falls back to `video.svg` if the demo club has no picture of this name. */
function pictureOf(video = ''): string {
  const name = /^[\w-]+$/.test(video) ? video : 'video';
  const exists = existsSync(new URL(`../demo-club/web/${name}.svg`, import.meta.url));
  return `/assets/demo-club/${exists ? name : 'video'}.svg`;
}

/** Replaces the external video services. "Playing" zooms into a picture from the demo club. */
export const videoService: Endpoints = {
  'GET /embed/*': player,
  'GET /vi/*/*': picture,
};
