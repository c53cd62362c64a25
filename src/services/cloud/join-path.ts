/** Leaves out empty segments. With an empty club key, the path has no level for the club. */
export function joinPath(...segments: readonly string[]): string {
  return segments
    .join('/')
    .split('/')
    .filter((segment) => segment !== '')
    .join('/');
}
