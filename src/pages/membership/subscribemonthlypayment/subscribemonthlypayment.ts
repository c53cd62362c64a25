import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type {
  MembershipHolder,
  SelectedMember,
} from '../../../club/membership/member-with-membership.ts';
import { venueOf } from '../../../club/membership/membership-record.ts';
import type { MembershipSetupEntry } from '../../../club/membership/membership-setup.ts';
import { Memberships } from '../../../club/membership/memberships.ts';
import { MembershipSubscriptions } from '../../../club/membership/payment/membership-subscriptions.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { CardSubscription } from '../../../club/payment/card-subscription.ts';
import { cardChecks, emptyCard } from '../../../club/payment/card/card-details.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectForm } from '../../../services/forms/form.ts';
import { CardScreen } from '../../../widgets/card-form/card-screen.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PaymentSuccess } from '../../../widgets/payment/payment-success.ts';

/** Asks for the card that will pay for a monthly membership. */
@Component({
  selector: 'club-subscribemonthlypayment',
  imports: [CardScreen, NothingToPay, PageHeader, PaymentSuccess],
  providers: [CardSubscription, MembershipSubscriptions],
  template: `
    <club-page-header heading="Subscription" [menu]="false" />
    @if (memberWithMembership()) {
      <club-card-screen
        [form]="form"
        button="Continue"
        [clubIcon]="parentClub()?.ParentClubAppIconURL"
      />
      @if (isPaid()) {
        <club-payment-success />
      }
    } @else {
      <club-nothing-to-pay>Your family's memberships are on the Family page.</club-nothing-to-pay>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SubscribemonthlypaymentPage {
  /** The membership's type. The page reads it from the member's `Setup` instead. */
  readonly memberDetails = input<MembershipSetupEntry>();
  readonly memberWithMembership = input<MembershipHolder>();
  /** Everyone who shares the membership. */
  readonly selectedMembers = input<readonly SelectedMember[]>([]);

  private readonly firebase = inject(FirebaseService);
  private readonly memberships = inject(Memberships);
  private readonly subscriptions = inject(MembershipSubscriptions);
  protected readonly isPaid = inject(CardSubscription).isPaid;

  protected readonly parentClub = liveRead(() => {
    const { ParentClubKey } = this.memberWithMembership() ?? {};
    return ParentClubKey && this.firebase.live<ParentClub>(parentClubPath(ParentClubKey));
  });
  private readonly gateways = liveRead(() => {
    const holder = this.memberWithMembership();
    const activityCode = holder?.Setup?.ActivityCode || '_blank';
    return holder && this.memberships.gateways(activityCode, venueOf(holder));
  });

  protected readonly form = injectForm({
    initialValues: () => emptyCard,
    checks: cardChecks,
    errorDuration: 2000,
    send: async (card) => {
      const [holder, members] = [this.memberWithMembership(), this.selectedMembers()];
      return (
        holder && this.subscriptions.withNewCard({ holder, members }, card, this.gateways()?.[0])
      );
    },
  });
}
