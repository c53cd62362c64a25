import { inject, Injectable } from '@angular/core';
import { exhaustMap, filter, timer } from 'rxjs';
import { GraphQLClient, graphQLErrorMessage } from '../../services/web/graphql-client.ts';
import {
  type KidsAppLogin,
  type KidsAppSetup,
  type KidsAppSubscription,
  type KidsSubscriptionOption,
  NestQvkids,
} from '../../services/web/nest/nest-qvkids.ts';
import type { CheckoutSession } from '../../services/web/payment-requests.ts';
import { HttpError } from '../../services/web/web-requests.ts';
import { fullName } from '../member/full-name.ts';
import type { HouseholdChild } from '../member/household.ts';
import type { Payable } from '../payment/check/payable.ts';

const REGISTER = `
  mutation register($userDetails: AuthRegister!) {
    register(userDetails: $userDetails) {
      MemberKey
    }
  }
`;

const RESET_PASSWORD = `
  mutation resetPassword($resetDetails: AuthReset!) {
    resetPassword(resetDetails: $resetDetails) {
      Id
    }
  }
`;

/** A child's login as the pages hand it on. Its password stays where it was typed. */
export interface KidsLoginDetails {
  readonly userId: string;
  readonly primaryActivity: string;
  readonly secondaryActivity: string;
  readonly loginId: string;
}

/**
 * The children's accounts at the kids' app. The server's refusals are not logged: they can repeat
 * what was sent, and with it a password.
 */
@Injectable({ providedIn: 'root' })
export class KidsAccounts {
  private readonly graphQL = inject(GraphQLClient);
  private readonly nest = inject(NestQvkids);

  /** Null for a child without a login, for which the platform has more than one answer. */
  async login(childKey: string): Promise<KidsAppLogin | null> {
    try {
      const login = await this.nest.loginStatus(childKey);
      if (!login?.UserId) return null;
      // Without a subscription this can be an empty record.
      const isSubscribed = Object.keys(login.SubscriptionStatus ?? {}).length > 0;
      return { ...(login as KidsAppLogin), ...(!isSubscribed && { SubscriptionStatus: null }) };
    } catch (failure) {
      console.error('The login at the kids app is not known', failure);
      if (failure instanceof HttpError) return null;
      throw failure;
    }
  }

  /** Null where the club sells no subscriptions. */
  async setup(parentClubKey: string): Promise<KidsAppSetup | null> {
    return (await this.nest.setup(parentClubKey))?.data ?? null;
  }

  /** Gives the child a login. Gives why not, for the parent to read. */
  async register(
    child: HouseholdChild,
    { userId, primaryActivity, secondaryActivity }: KidsLoginDetails,
    password: string,
  ): Promise<string | undefined> {
    const userDetails = {
      Name: fullName(child),
      ClubKey: child.ClubKey,
      MemberKey: child.Key,
      ParentClubKey: child.ParentClubKey,
      Password: password,
      UserID: userId,
      PrimaryActivityKey: primaryActivity,
      SecondaryActivityKey: secondaryActivity,
    };
    return this.graphQL.mutate(REGISTER, { userDetails }).then(
      () => undefined,
      (failure: unknown) => graphQLErrorMessage(failure) ?? 'Something went wrong...',
    );
  }

  /** Gives whether the new password holds. */
  resetPassword(userId: string, password: string): Promise<boolean> {
    const resetDetails = { Password: password, UserID: userId };
    return this.graphQL.mutate(RESET_PASSWORD, { resetDetails }).then(
      () => true,
      () => false,
    );
  }

  /** Takes a free subscription. The child's login says afterwards whether there is one. */
  async enrol(
    childKey: string,
    parentKey: string,
    SetupOptions: KidsSubscriptionOption,
  ): Promise<void> {
    const request = { memberKey: parentKey, cardId: 'n/a', SetupOptions, childKey } as const;
    await this.nest.subscribe(request).catch((failure: unknown) => {
      console.error('The free subscription was not taken', failure);
    });
  }

  /** A child's subscription, which only the platform's answer shows. */
  payable({ Key, FirstName }: HouseholdChild): Payable {
    const confirmation = timer(0, 1000).pipe(
      exhaustMap(() => this.login(Key)),
      filter((login) => !!login?.SubscriptionStatus),
    );
    return { path: `KidsApp/${Key}`, name: `QV Plus App (${FirstName})`, confirmation };
  }

  /** Where a subscription is paid by card; the platform notes it then. */
  async checkout(
    childKey: string,
    parentKey: string,
    SetupOptions: KidsSubscriptionOption,
  ): Promise<CheckoutSession> {
    const answer = await this.nest.subscribe({ memberKey: parentKey, SetupOptions, childKey });
    // Only the session tells whether it can begin, and not the status.
    return answer.data?.sessionId ? { ...answer, status: 200 } : answer;
  }

  /** Gives whether the subscription has ended. */
  async cancel(subscription: KidsAppSubscription): Promise<boolean> {
    try {
      const answer = await this.nest.cancel(subscription);
      return Number(answer?.status ?? 200) === 200;
    } catch (failure) {
      console.error('The subscription was not cancelled', failure);
      return false;
    }
  }
}
