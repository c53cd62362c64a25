import { clubSettings } from 'club-settings';
import { type FirebaseApp, initializeApp } from 'firebase/app';
// The Cordova version has no sign-in with pop-up windows, whose code is as big as five pages.
import {
  type Auth,
  browserLocalPersistence,
  connectAuthEmulator,
  initializeAuth,
  signInAnonymously,
  type User,
} from 'firebase/auth/cordova';

let app: FirebaseApp | undefined;
let auth: Auth | undefined;

export function cloudProject(): FirebaseApp {
  return (app ??= initializeApp(clubSettings.cloudProject));
}

/** Keeps the session on the phone. */
function cloudAuth(): Auth {
  if (!auth) {
    auth = initializeAuth(cloudProject(), { persistence: browserLocalPersistence });
    const { signInURL } = clubSettings.cloudProject;
    if (signInURL) connectAuthEmulator(auth, signInURL, { disableWarnings: true });
  }
  return auth;
}

let signingIn: Promise<void> | undefined;

/** Signs in anonymously. Callers share one attempt. After a failure, the next call tries again. */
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

/** Makes the next call of `signInToCloud` start a new attempt, even if one is still running. */
export function abandonSignIn(): void {
  signingIn = undefined;
}

export async function cloudUser(): Promise<User | null> {
  const auth = cloudAuth();
  await auth.authStateReady();
  return auth.currentUser;
}
