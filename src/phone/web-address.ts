/**
 * The full address of a web page that the club's records name, perhaps relative to the app's own.
 * None for anything else, such as a script.
 */
export function webAddress(address = '', app = document.baseURI): string | undefined {
  if (!address || !URL.canParse(address, app)) return undefined;
  const { protocol, href } = new URL(address, app);
  return ['http:', 'https:'].includes(protocol) ? href : undefined;
}
