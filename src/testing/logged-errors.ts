interface Failure {
  readonly words: string;
  readonly cause: unknown;
}

const showError = console.error;
let allowed: string[] = [];
let logged: Failure[] = [];

/**
 * Names a failure that the running test brings about, by the first words that the app logs of it.
 * Any other failure that the app logs fails the test.
 */
export function allowLoggedError(firstWords: string): void {
  allowed.push(firstWords);
}

/** For a failure that shows nowhere else: waits until the app has logged it. */
export async function waitForLoggedError(firstWords: string): Promise<void> {
  allowLoggedError(firstWords);
  await vi.waitUntil(() => logged.some(({ words }) => words.startsWith(firstWords)));
}

beforeEach(() => {
  allowed = [];
  logged = [];
  console.error = (words: unknown, cause?: unknown) => logged.push({ words: String(words), cause });
  // What is returned runs last, when the pages of the test have gone.
  return () => {
    console.error = showError;
    const surprise = logged.find(({ words }) => !allowed.some((start) => words.startsWith(start)));
    if (!surprise) return;
    throw new Error(`The app logged a failure that the test does not allow: ${surprise.words}`, {
      cause: surprise.cause,
    });
  };
});
