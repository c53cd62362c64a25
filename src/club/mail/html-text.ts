const escapes: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** A name or another text from a record, for a mail that is read as HTML. */
export function htmlText(text: string | undefined): string {
  return (text ?? '').replace(/[&<>"']/g, (sign) => escapes[sign]!);
}
