const marks: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** The text as a page shows it, never as markup. */
export function escaped(text: string): string {
  return text.replace(/[&<>"']/g, (mark) => marks[mark]!);
}

const names = new Map(Object.entries(marks).map(([mark, name]) => [name, mark]));

/** What a reader sees of a text that may hold markup. */
export function withoutMarkup(html: string): string {
  return html
    .replace(/<\/?[a-z][^>]*>/gi, '')
    .replace(/&\w+;|&#\d+;/g, (name) => names.get(name) ?? name);
}
