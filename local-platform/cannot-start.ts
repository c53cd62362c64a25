/** Something that whoever starts the platform can put right. Its message says how. */
export class CannotStart extends Error {
  override name = 'CannotStart';
}
