interface LoggedError {
  readonly message: string;
  readonly cause: unknown;
}

const originalError = console.error;
let allowed: string[] = [];
let logged: LoggedError[] = [];

/** A test fails if the app logs an error whose first words weren't allowed with this function. */
export function allowLoggedError(firstWords: string): void {
  allowed.push(firstWords);
}

/** Also allows the error. Use this if the error has no other effect that the test could check. */
export async function waitForLoggedError(firstWords: string): Promise<void> {
  allowLoggedError(firstWords);
  await vi.waitUntil(() => logged.some(({ message }) => message.startsWith(firstWords)));
}

beforeEach(() => {
  allowed = [];
  logged = [];
  console.error = (message: unknown, cause?: unknown) =>
    logged.push({ message: String(message), cause });
  // Vitest calls the returned function after all `afterEach` hooks, when the test's pages are
  // closed.
  return () => {
    console.error = originalError;
    const unexpected = logged.find(
      ({ message }) => !allowed.some((firstWords) => message.startsWith(firstWords)),
    );
    if (!unexpected) return;
    throw new Error(`The app logged an error that the test doesn't allow: ${unexpected.message}`, {
      cause: unexpected.cause,
    });
  };
});
