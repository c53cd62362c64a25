/** A problem that the developer can fix. The message explains how. */
export class StartupError extends Error {
  override name = 'StartupError';
}
