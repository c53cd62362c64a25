import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../cloud/firebase-service.ts';
import { SharedServices } from '../settings/shared-services.ts';
import { GraphQLClient } from './graphql-client.ts';

const GROUP_SESSIONS = 'group-session';

/** The last part of the server's name for each key, and the app's own name for it. */
const storedNames: Readonly<Record<string, string>> = {
  'group-session': GROUP_SESSIONS,
  'leauge-api-key': 'league',
};

const AUTHENTICATE = `
  query authenticateUser($auth: AuthInput!) {
    authenticateUser(authCred: $auth) {
      AuthObj {
        AuthKey
        AuthValue
      }
    }
  }
`;

interface Authentication {
  readonly authenticateUser?: {
    readonly AuthObj?: readonly { readonly AuthKey: string; readonly AuthValue: string }[] | null;
  } | null;
}

/**
 * API keys for some of the platform's services. They stay in memory: the app never saves them to
 * the phone and never logs them.
 */
@Injectable({ providedIn: 'root' })
export class ApiKeys {
  private readonly firebase = inject(FirebaseService);
  private readonly graphQL = inject(GraphQLClient);
  private readonly settings = inject(SharedServices);

  private fetching?: Promise<void>;

  /** Fetches the key on the first call. Rejects if the platform sends none. */
  async groupSessions(): Promise<string> {
    const known = this.settings.getApiKey(GROUP_SESSIONS);
    if (known) return known;
    this.fetching ??= this.fetch().finally(() => (this.fetching = undefined));
    await this.fetching;
    const fetched = this.settings.getApiKey(GROUP_SESSIONS);
    if (!fetched) throw new Error('The platform sent no key for the group-sessions service');
    return fetched;
  }

  private async fetch(): Promise<void> {
    const user = await this.firebase.getCurrentUser();
    if (!user) throw new Error('The app is not signed in to the cloud');
    const auth = { IdToken: await user.getIdToken(), AppType: 1 };
    const data = await this.graphQL.query<Authentication>(AUTHENTICATE, { auth }, 'no-cache');
    for (const { AuthKey, AuthValue } of data.authenticateUser?.AuthObj ?? []) {
      const name = storedNames[AuthKey.split('/').at(-1) ?? ''];
      if (name) this.settings.setApikey(name, AuthValue);
    }
  }
}
