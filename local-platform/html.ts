/**
 * Escapes text for HTML, turns simple HTML back into text, and wraps a body in a complete page.
 * Both directions share one table of entities, so they can't drift apart.
 */
const entities: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

export function escapeHtml(text: string): string {
  // A single pass, so the "&" of a new entity isn't escaped again. The pattern must match only
  // keys of the table.
  return text.replace(/[&<>"']/g, (character) => entities[character]!);
}

const characters = new Map(
  Object.entries(entities).map(([character, entity]) => [entity, character]),
);

/** Removes the tags and decodes the entities that `escapeHtml` makes. */
export function stripHtml(html: string): string {
  // Tags go first. After decoding, an escaped "<b>" would look like a tag and be lost.
  return html
    .replace(/<\/?[a-z][^>]*>/gi, '')
    .replace(/&\w+;|&#\d+;/g, (entity) => characters.get(entity) ?? entity);
}

/** `styles` is CSS and `body` is HTML. Neither is escaped. */
export function htmlResponse(title: string, styles: string, body: string, status = 200): Response {
  const html = `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title>
<link rel="icon" href="/assets/images/favicon.svg">
<style>${styles}</style>
</head>
<body>
${body}
</body>
</html>`;
  return new Response(html, { status, headers: { 'Content-Type': 'text/html; charset=utf-8' } });
}
