/**
 * The full address of a web page that the club's records name: as it is, relative to the app's own
 * when it begins with a "/", or without its "https://", as people write it. None for anything else,
 * such as a script.
 */
export function safeWebUrl(address?: string, app = document.baseURI): string | undefined {
  const written = String(address ?? '').trim();
  const full = BEGINS_WITH_HOST.test(written) ? `https://${written}` : written;
  if (!full || !URL.canParse(full, app)) return undefined;
  const { protocol, href } = new URL(full, app);
  return ['http:', 'https:'].includes(protocol) ? href : undefined;
}

/** "www.club.example/offer" or "club.example:8080". */
const BEGINS_WITH_HOST = /^[^\s/?#:]+\.[^\s/?#:]+(:\d+)?([/?#]|$)/;
