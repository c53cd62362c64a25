/*
 * Collects the details of a new card and hands them over together with an order for a monthly
 * session. The opening page supplies the payment, the session, the months and a description as
 * inputs. Two live reads follow the session: one finds the parent club for the template, the other
 * finds the payment method. The send step of the form combines the current inputs, the card and
 * that method into one call of the subscription service.
 */
import { Component, inject, input } from '@angular/core';
import { defer } from 'rxjs';
import { ParentClubInfo } from '../../../club/parent-club/parent-club-info.ts';
import { CardSubscription } from '../../../club/payment/card-subscription.ts';
import { cardChecks, emptyCard } from '../../../club/payment/card/card-details.ts';
import type {
  MonthlyPaymentSummary,
  SubscribedMonth,
  SubscribedSession,
} from '../../../club/subscription/session-subscription.ts';
import { SessionSubscriptions } from '../../../club/subscription/session-subscriptions.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectForm } from '../../../services/forms/form.ts';
import { CardScreen } from '../../../widgets/card-form/card-screen.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PaymentSuccess } from '../../../widgets/payment/payment-success.ts';

/** Subscribes to a monthly session with a new card. */
@Component({
  selector: 'club-subscribemonthly-ses',
  imports: [CardScreen, NothingToPay, PageHeader, PaymentSuccess],
  providers: [CardSubscription, SessionSubscriptions],
  templateUrl: './subscribemonthly-ses.html',
})
export class SubscribemonthlySes {
  readonly PaymentObj = input<MonthlyPaymentSummary>();
  readonly Session = input<SubscribedSession>();
  /** The chosen months. The first one has the key of the person who takes part. */
  readonly Sessions = input<readonly SubscribedMonth[]>([]);
  readonly Description = input('');

  private readonly clubs = inject(ParentClubInfo);
  private readonly subscriptions = inject(SessionSubscriptions);
  /**
   * The component provides CardSubscription itself, so each opened page has its own instance and
   * doesn't take over the paid state of an earlier page.
   */
  protected readonly isPaid = inject(CardSubscription).isPaid;

  protected readonly parentClub = liveRead(() => {
    const session = this.Session();
    return session && this.clubs.liveAndStored(session.ParentClubKey);
  });
  /**
   * Without a session the function returns undefined and methodFor isn't called. defer puts the
   * call off until something subscribes.
   */
  private readonly method = liveRead(() => {
    const session = this.Session();
    return session && defer(() => this.subscriptions.methodFor(session));
  });

  protected readonly form = injectForm({
    initialValues: () => emptyCard,
    checks: cardChecks,
    errorDuration: 2000,
    send: (card) => {
      // The inputs are read when the card is sent, not when the form is built, so the order has
      // the values of that moment.
      const order = {
        PaymentObj: this.PaymentObj(),
        Session: this.Session(),
        Sessions: this.Sessions(),
        Description: this.Description(),
      };
      return this.subscriptions.withNewCard(order, card, this.method());
    },
  });
}
