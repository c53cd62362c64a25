const ATOM = String.raw`[^<>()\[\]\\.,;:\s@"]+`;
const LOCAL_PART = String.raw`(${ATOM}(\.${ATOM})*|".+")`;
const BRACKETED_NUMBERS = String.raw`\[\d{1,3}(\.\d{1,3}){3}\]`;
const DOMAIN = String.raw`(${BRACKETED_NUMBERS}|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})`;
const ADDRESS = new RegExp(`^${LOCAL_PART}@${DOMAIN}$`);

/** Spaces before or after the address aren't allowed. */
export function validateEmail(text: string): boolean {
  return ADDRESS.test(text);
}
