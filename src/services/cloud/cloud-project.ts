import { initializeApp } from 'firebase/app';
// The form for installed apps has no sign-in in pop-up windows, which weighs as much as five pages.
import {
  browserLocalPersistence,
  connectAuthEmulator,
  initializeAuth,
  signInAnonymously,
  type Auth,
  type User,
} from 'firebase/auth/cordova';
import { getDatabase, ref, type DatabaseReference } from 'firebase/database';
import { clubSettings } from 'club-settings';

interface Cloud {
  readonly auth: Auth;
  readonly root: DatabaseReference;
}

let cloud: Cloud | undefined;

/** The platform's cloud project. The first call opens the connection. */
function openCloud(): Cloud {
  if (!cloud) {
    const { signInURL, ...project } = clubSettings.cloudProject;
    const app = initializeApp(project);
    const auth = initializeAuth(app, { persistence: browserLocalPersistence });
    if (signInURL) connectAuthEmulator(auth, signInURL, { disableWarnings: true });
    cloud = { auth, root: ref(getDatabase(app)) };
  }
  return cloud;
}

/** The root of the club platform's records. */
export function cloudRoot(): DatabaseReference {
  return openCloud().root;
}

let signingIn: Promise<void> | undefined;

/** Signs the app in without a name. Callers share one attempt; after a failure a new one begins. */
export function signInToCloud(): Promise<void> {
  signingIn ??= signInAnonymously(openCloud().auth).then(
    () => undefined,
    (refusal: unknown) => {
      signingIn = undefined;
      throw refusal;
    },
  );
  return signingIn;
}

export async function cloudUser(): Promise<User | null> {
  const { auth } = openCloud();
  await auth.authStateReady();
  return auth.currentUser;
}
