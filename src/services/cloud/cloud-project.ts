import * as firebaseApp from 'firebase/app';
// The form for installed apps has no sign-in in pop-up windows, which weighs as much as five pages.
import {
  browserLocalPersistence,
  connectAuthEmulator,
  initializeAuth,
  signInAnonymously,
  type Auth,
  type User,
} from 'firebase/auth/cordova';
import { clubSettings } from 'club-settings';

interface CloudProject {
  readonly app: firebaseApp.FirebaseApp;
  readonly auth: Auth;
}

let opened: CloudProject | undefined;

/** The platform's cloud project. The phone keeps whom the app is signed in as. */
export function cloudProject(): CloudProject {
  if (!opened) {
    const { signInURL, ...project } = clubSettings.cloudProject;
    leaveOutUsageCount();
    const app = firebaseApp.initializeApp(project);
    const auth = initializeAuth(app, { persistence: browserLocalPersistence });
    if (signInURL) connectAuthEmulator(auth, signInURL, { disableWarnings: true });
    opened = { app, auth };
  }
  return opened;
}

/**
 * The SDK counts in IndexedDB how often it is used, and its first request waits for that: on a slow
 * phone a quarter of a second. It does without where this part is missing.
 */
function leaveOutUsageCount(): void {
  const { _components: parts } = firebaseApp as { readonly _components?: Map<string, unknown> };
  parts?.delete('heartbeat');
}

let signingIn: Promise<void> | undefined;

/** Signs the app in without a name. Callers share one attempt; after a failure a new one begins. */
export function signInToCloud(): Promise<void> {
  signingIn ??= signInAnonymously(cloudProject().auth).then(
    () => undefined,
    (refusal: unknown) => {
      signingIn = undefined;
      throw refusal;
    },
  );
  return signingIn;
}

export async function cloudUser(): Promise<User | null> {
  const { auth } = cloudProject();
  await auth.authStateReady();
  return auth.currentUser;
}
