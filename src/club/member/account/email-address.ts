const ATOM = String.raw`[^<>()\[\]\\.,;:\s@"]+`;
const LOCAL_PART = String.raw`(${ATOM}(\.${ATOM})*|".+")`;
const BRACKETED_NUMBERS = String.raw`\[\d{1,3}(\.\d{1,3}){3}\]`;
const DOMAIN = String.raw`(${BRACKETED_NUMBERS}|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})`;
const ADDRESS = new RegExp(`^${LOCAL_PART}@${DOMAIN}$`);

/** Whether the whole text is an e-mail address; a blank before or after it is a fault. */
export function validateEmail(text: string): boolean {
  return ADDRESS.test(text);
}
