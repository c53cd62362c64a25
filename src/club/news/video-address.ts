/** The video services whose addresses name a page, not a player. */
const services = {
  facebook: 'www.facebook.com',
  youTubeShortLink: 'youtu.be',
  youTube: 'www.youtube.com',
} as const;

/** The address of the player for a video's stored address; other addresses stay as they are. */
export function embedAddress(address: string): string {
  const [, host] = /\/\/([^/]*)/.exec(address) ?? [];
  switch (host) {
    case services.facebook:
      return `http://${services.facebook}/video/embed?video_id=${address.split('/').at(-2)}`;
    case services.youTubeShortLink:
      return `https://${services.youTube}/embed/${address.split('?')[0]!.split('/').at(-1)}`;
    default:
      return address;
  }
}
