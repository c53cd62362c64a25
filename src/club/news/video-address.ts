import { clubSettings } from 'club-settings';
import type { VideoSettings } from '../../services/settings/club-settings.ts';

/** What stands in a video's address when it belongs to a service that the app knows. */
const hosts = {
  facebook: 'www.facebook.com',
  youTubeShortLink: 'youtu.be',
  youTube: 'www.youtube.com',
} as const;

/**
 * Where an address comes from. Those that the club has entered name a page of the video service; the
 * viewer is also handed those of players, and finds a player for every page of YouTube.
 */
type AddressSource = 'club' | 'viewer';

interface Player {
  readonly address: string;
  readonly service?: 'facebook' | 'youTube';
  readonly id?: string;
}

/** The address of the player for a video's address; others stay as they are. */
export function embedAddress(
  address: string,
  source: AddressSource = 'club',
  settings = clubSettings.videos,
): string {
  return playerOf(address, source, settings).address;
}

/** The picture of a video in a list, where only YouTube's have one of their own. */
export function videoPicture(address: string, settings = clubSettings.videos): string {
  const { service, id = '' } = playerOf(address, 'club', settings);
  return service === 'youTube' ? withId(settings.youTube.pictureURL, id) : settings.pictureURL;
}

/** The picture that is shared with an address. Only a player's address tells whose it is. */
export function sharedVideoPicture(address: string, settings = clubSettings.videos): string {
  const player = playerOf(address, 'viewer', settings);
  const { service, id = '' } = player;
  if (!service || player.address !== address) return settings.pictureURL;
  const picture = withId(settings[service].pictureURL, id);
  return service === 'youTube' ? picture.replace(/^https:/, 'http:') : picture;
}

function playerOf(address: string, source: AddressSource, settings: VideoSettings): Player {
  const [, host, path = '', query] = /\/\/([^/]*)([^?#]*)\??([^#]*)/.exec(address) ?? [];
  const id = path.split('/').findLast(Boolean);
  const playedBy = (service: 'facebook' | 'youTube', id?: string): Player =>
    id ? { address: withId(settings[service].playerURL, id), service, id } : { address };
  switch (host) {
    case hosts.facebook:
      return source === 'viewer' && path === '/video/embed'
        ? { address, service: 'facebook', id: address.split('=').at(-1) }
        : playedBy('facebook', id);
    case hosts.youTubeShortLink:
      return playedBy('youTube', id);
    case hosts.youTube:
      return source === 'viewer'
        ? playedBy('youTube', new URLSearchParams(query).get('v') ?? id)
        : { address };
    default:
      return { address };
  }
}

function withId(address: string, id: string): string {
  return address.replace('{id}', id);
}
