/** Something that whoever starts the platform can put right. Its message says how. */
export class StartupError extends Error {
  override name = 'StartupError';
}
