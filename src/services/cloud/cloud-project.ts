import * as firebaseApp from 'firebase/app';
// The form for installed apps has no sign-in in pop-up windows, which weighs as much as five pages.
import { clubSettings } from 'club-settings';
import {
  type Auth,
  browserLocalPersistence,
  connectAuthEmulator,
  initializeAuth,
  signInAnonymously,
  type User,
} from 'firebase/auth/cordova';

let app: firebaseApp.FirebaseApp | undefined;
let auth: Auth | undefined;

/** The platform's cloud project. */
export function cloudProject(): firebaseApp.FirebaseApp {
  if (!app) {
    leaveOutUsageCount();
    app = firebaseApp.initializeApp(clubSettings.cloudProject);
  }
  return app;
}

/** Whom the cloud takes the app for. The phone keeps it. */
function cloudAuth(): Auth {
  if (!auth) {
    auth = initializeAuth(cloudProject(), { persistence: browserLocalPersistence });
    const { signInURL } = clubSettings.cloudProject;
    if (signInURL) connectAuthEmulator(auth, signInURL, { disableWarnings: true });
  }
  return auth;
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
  signingIn ??= signInAnonymously(cloudAuth()).then(
    () => undefined,
    (error: unknown) => {
      signingIn = undefined;
      throw error;
    },
  );
  return signingIn;
}

export async function cloudUser(): Promise<User | null> {
  const auth = cloudAuth();
  await auth.authStateReady();
  return auth.currentUser;
}
