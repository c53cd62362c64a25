/** Joins path segments and drops the empty ones, so that an empty club key leaves its level out. */
export function joinPath(...segments: readonly string[]): string {
  return segments
    .join('/')
    .split('/')
    .filter((segment) => segment !== '')
    .join('/');
}
