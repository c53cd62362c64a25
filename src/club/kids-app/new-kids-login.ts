import { inject, Injectable } from '@angular/core';
import { firstValueFrom, timer } from 'rxjs';
import { GraphQLClient } from '../../services/web/graphql-client.ts';
import { NestQvkids } from '../../services/web/nest/nest-qvkids.ts';

const GENERATE_USER_ID = `
  mutation generateUserId($inputs: UserStateInput!) {
    generateUserId(inputs: $inputs) {
      userId
    }
  }
`;

/** Milliseconds before each try. New children reach the platform's servers with a delay. */
const DELAY = 5000;
const TRIES = 4;

interface NewChildKeys {
  readonly memberKey: string;
  readonly parentKey: string;
  readonly clubKey: string;
  readonly parentClubKey: string;
}

/** Creates kids' app logins for new children. Keeps trying after the parent leaves the page. */
@Injectable({ providedIn: 'root' })
export class NewKidsLogin {
  private readonly graphQL = inject(GraphQLClient);
  private readonly nest = inject(NestQvkids);

  /** Undefined if every try fails. */
  async createLogin(child: NewChildKeys): Promise<string | undefined> {
    for (let tries = 0; tries < TRIES; tries++) {
      await firstValueFrom(timer(DELAY));
      const userId = await this.generate(child).catch((failure: unknown) => {
        console.error("Couldn't create the kids' app login", failure);
      });
      if (!userId) continue;
      void this.subscribe(child);
      return userId;
    }
    return undefined;
  }

  private async generate(child: NewChildKeys): Promise<string | undefined> {
    const inputs = {
      parentkey: child.parentKey,
      clubKey: child.clubKey,
      userKey: child.memberKey,
      parentclubKey: child.parentClubKey,
    };
    const { generateUserId: login } = await this.graphQL.mutate<{
      readonly generateUserId?: { readonly userId?: string } | null;
    }>(GENERATE_USER_ID, { inputs });
    return login?.userId;
  }

  /** Every new child gets a subscription. If this fails, the parent can still subscribe later. */
  private async subscribe({ parentKey, memberKey }: NewChildKeys): Promise<void> {
    const request = { memberKey: parentKey, SetupOptions: 2, childKey: memberKey } as const;
    await this.nest.subscribe(request).then(
      (response) => console.info("Subscribed the new child to the kids' app", response),
      (failure: unknown) =>
        console.info("Couldn't subscribe the new child to the kids' app", failure),
    );
  }
}
