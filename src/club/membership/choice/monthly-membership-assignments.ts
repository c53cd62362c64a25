/*
 * Sends the choice of a monthly membership to the platform and reports the outcome as a toast and
 * a boolean. `startMonths` gives the months on offer, in the form that `start` takes in the choice
 * for `assign`. A refusal and a failed request both end in `showError`, so false means that the
 * error has been shown.
 */
import { inject, Injectable } from '@angular/core';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { httpErrorMessage } from '../../../services/web/http-error-message.ts';
import {
  type MonthlyAssignmentObj,
  NestMembership,
  type StartMonth,
} from '../../../services/web/nest/nest-membership.ts';
import type { MemberWithMembership } from '../member-with-membership.ts';
import { type PaymentOption, venueOf } from '../membership-record.ts';
import type { MembershipSetupEntry } from '../membership-setup.ts';

export interface MonthlyMembershipChoice {
  readonly type: MembershipSetupEntry;
  /** The membership gets this member's venue and email address. */
  readonly member: MemberWithMembership;
  readonly memberKeys: readonly string[];
  /** If undefined, the platform chooses the month. */
  readonly start: StartMonth | undefined;
  readonly paymentOption: PaymentOption;
}

/** Has the platform assign monthly memberships. The app doesn't write their records. */
@Injectable({ providedIn: 'root' })
export class MonthlyMembershipAssignments {
  private readonly nest = inject(NestMembership);
  private readonly overlays = inject(Overlays);

  async startMonths(member: MemberWithMembership): Promise<readonly StartMonth[]> {
    const response = await this.nest.startMonths(venueOf(member));
    // A response without data gives an empty list. A failed request isn't caught here, so the
    // caller gets the rejection.
    return response?.data ?? [];
  }

  /** True if the platform has assigned the membership to all members. */
  async assign({
    type,
    member,
    memberKeys,
    start,
    paymentOption,
  }: MonthlyMembershipChoice): Promise<boolean> {
    // If `start` is undefined, the spread adds nothing and the request has no `startMonth` at all.
    const assignment: MonthlyAssignmentObj = {
      ...venueOf(member),
      memberKeys,
      membershipSetupKey: type.SetupKey,
      ...(start &&
        ({ startMonth: { ...start, isSelect: true } } satisfies Partial<MonthlyAssignmentObj>)),
      email: member.EmailID ?? '',
      paymentOptionKey: paymentOption,
    };
    try {
      const response = await this.overlays.withBlockingLoader('Please wait...', () =>
        this.nest.assignMonthly(assignment),
      );
      // A response can arrive and still be a refusal, so its own status decides. `Number` accepts
      // both 200 and '200', and a missing status becomes NaN, which counts as refused.
      if (Number(response?.status) !== 200) return this.showError(response?.message);
    } catch (failure) {
      console.error("Couldn't assign the monthly membership", failure);
      return this.showError(httpErrorMessage(failure));
    }
    this.overlays.toast('Membership assigned successfully...', { duration: 3000 });
    return true;
  }

  private showError(message?: string): false {
    // `||` rather than `??`, so that an empty message also gets the general text.
    const text = message || 'Unable to Add Membership';
    this.overlays.toast(text, { kind: 'error', duration: 2000 });
    return false;
  }
}
