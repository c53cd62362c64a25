/**
 * Returns the full address of a web page from the club's records. It can start with "/" for a page
 * of the app, and "https://" can be missing. Returns undefined for anything but http and https,
 * such as a script.
 */
export function safeWebUrl(address?: string, app = document.baseURI): string | undefined {
  const trimmed = String(address ?? '').trim();
  const full = STARTS_WITH_HOST.test(trimmed) ? `https://${trimmed}` : trimmed;
  if (!full) return undefined;
  try {
    const { protocol, href } = new URL(full, app);
    return ['http:', 'https:'].includes(protocol) ? href : undefined;
  } catch {
    return undefined; // iOS 16 has no `URL.canParse`
  }
}

/** "www.club.example/offer" or "club.example:8080" */
const STARTS_WITH_HOST = /^[^\s/?#:]+\.[^\s/?#:]+(:\d+)?([/?#]|$)/;
