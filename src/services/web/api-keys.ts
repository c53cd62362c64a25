import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../cloud/firebase-service.ts';
import { SharedServices } from '../settings/shared-services.ts';
import { GraphQLClient } from './graphql-client.ts';

const GROUP_SESSIONS = 'group-session';

/** What the server calls the keys, and the names under which the app holds them. */
const heldNames: Readonly<Record<string, string>> = {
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
 * The keys that some of the platform's services ask for. They are held while the app runs, never
 * stored and never logged.
 */
@Injectable({ providedIn: 'root' })
export class ApiKeys {
  private readonly firebase = inject(FirebaseService);
  private readonly graphQL = inject(GraphQLClient);
  private readonly settings = inject(SharedServices);

  private fetching?: Promise<void>;

  /** The group-sessions service's key, fetched when it isn't held yet. Rejects when there is none. */
  async groupSessions(): Promise<string> {
    const held = this.settings.getApiKey(GROUP_SESSIONS);
    if (held) return held;
    this.fetching ??= this.fetch().finally(() => (this.fetching = undefined));
    await this.fetching;
    const fetched = this.settings.getApiKey(GROUP_SESSIONS);
    if (!fetched) throw new Error('The platform gave no key for the group-sessions service');
    return fetched;
  }

  private async fetch(): Promise<void> {
    const user = await this.firebase.getCurrentUser();
    if (!user) throw new Error('The app is not signed in to the cloud');
    const auth = { IdToken: await user.getIdToken(), AppType: 1 };
    const answer = await this.graphQL.query<Authentication>(AUTHENTICATE, { auth }, 'no-cache');
    for (const { AuthKey, AuthValue } of answer.authenticateUser?.AuthObj ?? []) {
      const name = heldNames[AuthKey.split('/').at(-1) ?? ''];
      if (name) this.settings.setApikey(name, AuthValue);
    }
  }
}
