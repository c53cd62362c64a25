import { clubSettings } from 'club-settings';
import type { VideoSettings } from '../../services/settings/club-settings.ts';

/** Hosts of the video services that the app knows. */
const hosts = {
  facebook: 'www.facebook.com',
  youTubeShortLink: 'youtu.be',
  youTube: 'www.youtube.com',
} as const;

/**
 * Where an address comes from. The club enters pages of a video service. The viewer also gets the
 * addresses of players, and can play any page of YouTube.
 */
type AddressSource = 'club' | 'viewer';

interface Player {
  readonly address: string;
  readonly service?: 'facebook' | 'youTube';
  readonly id?: string;
}

/** The player's address for a video's page. Other addresses stay as they are. */
export function embedAddress(
  address: string,
  source: AddressSource = 'club',
  settings = clubSettings.videos,
): string {
  return playerOf(address, source, settings).address;
}

/** The picture of a video in a list. Only YouTube's videos have their own. */
export function videoPicture(address: string, settings = clubSettings.videos): string {
  const { service, id = '' } = playerOf(address, 'club', settings);
  return service === 'youTube' ? withId(settings.youTube.pictureURL, id) : settings.pictureURL;
}

/**
 * The picture to share with an address. Only players have their own: all other addresses get the
 * default picture.
 */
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
