/*
 * Lists memberships as rows to tick, then sends the ticked ones to the basket or opens the
 * membership types for a different one. `ReadyToRenew` and `ReadyToModify` choose between the two,
 * and also decide which rows are listed and which can be ticked. The inputs feed `rows`, and
 * `rows` feeds `ticked`. Both are linked signals: `continue` and `tick` can overwrite them, but a
 * change in what they depend on works them out again.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import type { Household } from '../../../club/member/household.ts';
import type { MemberWithMembership } from '../../../club/membership/member-with-membership.ts';
import {
  type HeldMembership,
  paymentOptionText,
} from '../../../club/membership/membership-record.ts';
import {
  type MembershipRow,
  purchaseOf,
  renewalRows,
} from '../../../club/membership/payment/membership-rows.ts';
import { isRenewable, type Renewal } from '../../../club/membership/renewal.ts';
import { asMoney } from '../../../club/money/money.ts';
import { withKeyToggled } from '../../../services/lists/with-key-toggled.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Memberships that end soon. Members can renew them or choose different ones. */
@Component({
  selector: 'club-membership-renew',
  imports: [Amount, ListStatus, PageHeader],
  templateUrl: './membership-renew.html',
  styles: '.choice { padding: 8px 0; } .who span { display: block; }',
})
export class MembershipRenewPage {
  /** The signed-in member, then the children. */
  readonly AllMember = input<readonly MemberWithMembership[]>();
  readonly RenewalArr = input<readonly Renewal[]>();
  /** The family's active memberships. The tab bar passes them, but this page doesn't use them. */
  readonly TotalSetup = input<readonly HeldMembership[]>();
  /** A list with only the signed-in member. */
  readonly memberInfo = input<readonly (Household | undefined)[]>();
  readonly ReadyToRenew = input<boolean>();
  readonly ReadyToModify = input<boolean>();

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  /**
   * A template can't use an imported function directly, so the class exposes it.
   */
  protected readonly paymentOptionText = paymentOptionText;
  protected readonly heading = computed(() => {
    if (this.ReadyToRenew()) return 'Renew Membership';
    return this.ReadyToModify() ? 'Modify Membership' : undefined;
  });
  protected readonly rows = linkedSignal(() => {
    const memberships = this.RenewalArr() ?? [];
    // Only a renewal leaves out what can't be renewed. Someone who wants a different membership
    // sees them all.
    const listed = this.ReadyToRenew() ? memberships.filter(isRenewable) : memberships;
    return renewalRows(listed, this.AllMember() ?? []);
  });
  /** Keys of the ticked rows. A single membership to renew is already ticked. */
  protected readonly ticked = linkedSignal<readonly string[]>(() => {
    const [row, ...others] = this.rows();
    // A single row without a price stays unticked, so it can't go to the basket by itself.
    return row && !others.length && this.ReadyToRenew() && this.canTick(row) ? [row.key] : [];
  });

  /** Without a price, the membership would be renewed for free. */
  protected canTick({ price }: MembershipRow): boolean {
    // A price of "180.00" passes and a missing one doesn't. When modifying, the old price doesn't
    // matter, so any row can be ticked.
    return asMoney(price) !== undefined || !this.ReadyToRenew();
  }

  protected tick(key: string): void {
    this.ticked.update((keys) => withKeyToggled(keys, key));
  }

  protected continue(): void {
    // Keeps the order of the list, not the order in which the rows were ticked.
    const chosen = this.rows().filter(({ key }) => this.ticked().includes(key));
    if (this.ReadyToModify()) {
      if (chosen.length) this.overlays.toast('Pick New Membership', { duration: 4000 });
      const members = this.AllMember() ?? [];
      // The first holder in the list decides the member. With nothing ticked there is no holder,
      // and the first member in `AllMember` is used instead. The page opens in both cases, but
      // without the toast.
      const [first] = chosen.flatMap(({ holders }) => holders);
      void this.navigation.push('MembershipdetailsPage', {
        // Their own venue sells the new membership.
        SelectedMember:
          members.find(({ MemberKey }) => MemberKey === first?.MemberKey) ?? members[0],
        memberInfo: this.memberInfo(),
        AllMember: members,
        IsWantToModify: true,
      });
    } else if (this.ReadyToRenew()) {
      if (!chosen.length) return this.overlays.toast('Please tick a membership to renew');
      // The basket page asks for all discounts at the venue of the first member, so purchases from
      // two venues can't share a basket.
      if (new Set(chosen.map(({ holders }) => holders[0]?.ClubKey)).size > 1) {
        return this.overlays.toast('Please renew the memberships of each venue separately');
      }
      this.rows.set(chosen);
      // Has to come after `rows.set`, because new rows reset the ticks. In the other order, two
      // chosen rows would end up unticked.
      this.ticked.set(chosen.map(({ key }) => key));
      const purchases = chosen.map(purchaseOf);
      void this.navigation.push('MembershipPaymentDetailsPage', {
        membershipObj: purchases.flatMap(({ activeMembers }) => activeMembers),
        arr: purchases,
      });
    }
  }
}
