import { inject, Injectable } from '@angular/core';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { httpErrorMessage } from '../../../services/web/http-error-message.ts';
import { NestMembership, type StartMonth } from '../../../services/web/nest/nest-membership.ts';
import type { MemberWithMembership } from '../member-with-membership.ts';
import { type PaymentOption, venueOf } from '../membership-record.ts';
import type { MembershipSetupEntry } from '../membership-setup.ts';

export interface MonthlyMembershipChoice {
  readonly type: MembershipSetupEntry;
  /** Says to which venue and mail address it belongs. */
  readonly member: MemberWithMembership;
  readonly memberKeys: readonly string[];
  /** Without a month the platform decides. */
  readonly start: StartMonth | undefined;
  readonly paymentOption: PaymentOption;
}

/** Monthly memberships, which the platform gives and writes. */
@Injectable({ providedIn: 'root' })
export class MonthlyMembershipAssignments {
  private readonly nest = inject(NestMembership);
  private readonly overlays = inject(Overlays);

  /** None where the platform names none. */
  async startMonths(member: MemberWithMembership): Promise<readonly StartMonth[]> {
    const answer = await this.nest.startMonths(venueOf(member));
    return answer?.data ?? [];
  }

  /** Gives true once the platform has given it to all of them. */
  async assign({
    type,
    member,
    memberKeys,
    start,
    paymentOption,
  }: MonthlyMembershipChoice): Promise<boolean> {
    const assignment = {
      ...venueOf(member),
      memberKeys,
      membershipSetupKey: type.SetupKey,
      ...(start && { startMonth: { ...start, isSelect: true } as const }),
      email: member.EmailID ?? '',
      paymentOptionKey: paymentOption,
    };
    try {
      const answer = await this.overlays.withBlockingLoader('Please wait...', () =>
        this.nest.assignMonthly(assignment),
      );
      if (Number(answer?.status) !== 200) return this.tellRefusal(answer?.message);
    } catch (failure) {
      console.error('The monthly membership was not given', failure);
      return this.tellRefusal(httpErrorMessage(failure));
    }
    this.overlays.toast('Membership assigned successfully...', { duration: 3000 });
    return true;
  }

  private tellRefusal(message?: string): false {
    const text = message || 'Unable to Add Membership';
    this.overlays.toast(text, { kind: 'error', duration: 2000 });
    return false;
  }
}
