import { inject, Injectable } from '@angular/core';
import { exhaustMap, filter, timer } from 'rxjs';
import { sent, type SubmitResult } from '../../services/forms/form.ts';
import type { NoFieldsLeft } from '../../services/forms/no-fields-left.ts';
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
import type { PaymentTarget } from '../payment/check/payable.ts';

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

/** A child's login as pages pass it on. Leaves out the password. */
export interface KidsLoginDetails {
  readonly userId: string;
  readonly primaryActivity: string;
  readonly secondaryActivity: string;
  readonly loginId: string;
}

/**
 * Children's accounts in the kids' app. Errors from the GraphQL server aren't logged, because they
 * can repeat the password that was sent.
 */
@Injectable({ providedIn: 'root' })
export class KidsAccounts {
  private readonly graphQL = inject(GraphQLClient);
  private readonly nest = inject(NestQvkids);

  /** Null if the child has no login. The platform then returns an empty response or an error. */
  async login(childKey: string): Promise<KidsAppLogin | null> {
    try {
      const login = await this.nest.loginStatus(childKey);
      if (!login?.UserId) return null;
      // Without a subscription this can be an empty record.
      const isSubscribed = Object.keys(login.SubscriptionStatus ?? {}).length > 0;
      return {
        ...(login as KidsAppLogin),
        SubscriptionStatus: isSubscribed ? login.SubscriptionStatus : null,
      };
    } catch (failure) {
      console.error("Couldn't load the kids' app login", failure);
      if (failure instanceof HttpError) return null;
      throw failure;
    }
  }

  /** Null if the club sells no subscriptions. */
  async setup(parentClubKey: string): Promise<KidsAppSetup | null> {
    return (await this.nest.setup(parentClubKey))?.data ?? null;
  }

  /** Creates a login for the child. */
  async register(
    child: HouseholdChild,
    login: KidsLoginDetails,
    password: string,
  ): Promise<SubmitResult> {
    const { userId, primaryActivity, secondaryActivity, loginId, ...rest } = login;
    rest satisfies NoFieldsLeft;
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
      () => sent,
      (failure: unknown) => ({
        kind: 'error',
        message: graphQLErrorMessage(failure) ?? 'Something went wrong...',
      }),
    );
  }

  /** True if the password has been changed. */
  resetPassword(userId: string, password: string): Promise<boolean> {
    const resetDetails = { Password: password, UserID: userId };
    return this.graphQL.mutate(RESET_PASSWORD, { resetDetails }).then(
      () => true,
      () => false,
    );
  }

  /** Starts a free subscription. Never rejects: read the login again to see if it worked. */
  async enrol(
    childKey: string,
    parentKey: string,
    SetupOptions: KidsSubscriptionOption,
  ): Promise<void> {
    const request = { memberKey: parentKey, cardId: 'n/a', SetupOptions, childKey } as const;
    await this.nest.subscribe(request).catch((failure: unknown) => {
      console.error("Couldn't start the free subscription", failure);
    });
  }

  /** Subscriptions aren't in the database, so this asks the platform until there is one. */
  payable({ Key, FirstName }: HouseholdChild): PaymentTarget {
    const confirmation = timer(0, 1000).pipe(
      exhaustMap(() => this.login(Key)),
      filter((login) => !!login?.SubscriptionStatus),
    );
    return {
      path: `KidsApp/${Key}`,
      name: `QV Plus App (${FirstName})`,
      shownIn: ['Family', FirstName, 'QV+ Subscription'].filter(Boolean).join(' > '),
      confirmation,
    };
  }

  /** Opens a card payment for a subscription. The platform records the payment. */
  async checkout(
    childKey: string,
    parentKey: string,
    SetupOptions: KidsSubscriptionOption,
  ): Promise<CheckoutSession> {
    const response = await this.nest.subscribe({ memberKey: parentKey, SetupOptions, childKey });
    // The status isn't reliable here. With a session, the payment can start.
    return response.data?.sessionId ? { ...response, status: 200 } : response;
  }

  /** True if the subscription has been cancelled. */
  async cancel(subscription: KidsAppSubscription): Promise<boolean> {
    try {
      const response = await this.nest.cancel(subscription);
      return Number(response?.status ?? 200) === 200;
    } catch (failure) {
      console.error("Couldn't cancel the subscription", failure);
      return false;
    }
  }
}
