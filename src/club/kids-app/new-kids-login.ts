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

/** Milliseconds before each try: the platform's servers hear of a new child a little later. */
const DELAY = 5000;
const TRIES = 4;

/** A child that has just been added. */
interface NewChildKeys {
  readonly memberKey: string;
  readonly parentKey: string;
  readonly clubKey: string;
  readonly parentClubKey: string;
}

/** Gives new children their login at the kids' app. What has begun goes on when its page is left. */
@Injectable({ providedIn: 'root' })
export class NewKidsLogin {
  private readonly graphQL = inject(GraphQLClient);
  private readonly nest = inject(NestQvkids);

  /** The name to sign in with; none when the platform has refused every try. */
  async userIdFor(child: NewChildKeys): Promise<string | undefined> {
    for (let tries = 0; tries < TRIES; tries++) {
      await firstValueFrom(timer(DELAY));
      const userId = await this.generate(child).catch((failure: unknown) => {
        console.error('The child has no login at the kids app yet', failure);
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

  /** Asks for what the club gives every new child. The parent can subscribe later as well. */
  private async subscribe({ parentKey, memberKey }: NewChildKeys): Promise<void> {
    const request = { memberKey: parentKey, SetupOptions: 2, childKey: memberKey } as const;
    await this.nest.subscribe(request).then(
      (answer) => console.info('The kids app has heard of the new child', answer),
      (failure: unknown) => console.info('The kids app has not heard of the new child', failure),
    );
  }
}
