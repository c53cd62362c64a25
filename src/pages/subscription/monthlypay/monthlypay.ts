/*
 * Lists the member's saved cards and pays for the chosen months with the selected one. The session
 * and the signed-in member determine the cards, the first of which is selected until the member
 * picks another. The payment services are provided by the component, so each opened page has its
 * own payment state. A new card is added on another page, which gets the account and the customer
 * found here.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ParentClubInfo } from '../../../club/parent-club/parent-club-info.ts';
import { CardSubscription } from '../../../club/payment/card-subscription.ts';
import type {
  MonthlyPaymentSummary,
  SubscribedMonth,
  SubscribedSession,
} from '../../../club/subscription/session-subscription.ts';
import { SessionSubscriptions } from '../../../club/subscription/session-subscriptions.ts';
import { CardsForSubscription } from '../../../club/subscription/subscription-cards.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PaymentSuccess } from '../../../widgets/payment/payment-success.ts';

/** Pays for a subscription to a monthly session with one of the member's saved cards. */
@Component({
  selector: 'club-monthlypay',
  imports: [Amount, ListStatus, NothingToPay, PageHeader, PaymentSuccess],
  providers: [CardsForSubscription, CardSubscription, SessionSubscriptions],
  templateUrl: './monthlypay.html',
  styleUrl: './monthlypay.css',
})
export class Monthlypay {
  readonly PaymentObj = input<MonthlyPaymentSummary>();
  readonly Session = input<SubscribedSession>();
  /** The chosen months. The first one has the key of the person who takes part. */
  readonly Sessions = input<readonly SubscribedMonth[]>([]);
  readonly Description = input('');

  private readonly cardsFor = inject(CardsForSubscription);
  private readonly clubs = inject(ParentClubInfo);
  private readonly member = inject(SignedInMember).person;
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly subscriptions = inject(SessionSubscriptions);
  protected readonly isPaid = inject(CardSubscription).isPaid;

  /**
   * Nothing is looked up until both the session and the member are known. If a menu opened the
   * page there is no session, so no request is made.
   */
  protected readonly savedCards = liveRead(() => {
    const [session, member] = [this.Session(), this.member()];
    return session && member && this.cardsFor.of(session, member);
  });
  /**
   * Taken from the session's club, and needed just for the picture that addCard passes on.
   */
  private readonly parentClub = liveRead(() => {
    const session = this.Session();
    return session && this.clubs.liveAndStored(session.ParentClubKey);
  });
  /**
   * Undefined while there are no cards. A new value of savedCards resets the choice: with cards
   * one and two, a member who has picked two is back at one.
   */
  protected readonly selectedcard = linkedSignal(() => this.savedCards()?.cards[0]?.id);

  protected readonly pay = oneAtATime(async () => {
    const card = this.selectedcard();
    if (!card) return this.overlays.toast('Please select a card', { kind: 'error' });
    // The inputs are read once, before the wait, so a later change to them can't alter a payment
    // that has begun.
    const order = {
      PaymentObj: this.PaymentObj(),
      Session: this.Session(),
      Sessions: this.Sessions(),
      Description: this.Description(),
    };
    // Awaited so that oneAtATime sees the payment as running until there is a result.
    const result = await this.subscriptions.withSavedCard(order, card);
    // The result doubles as the toast's options, so its kind makes this an error toast.
    if (result.kind === 'error') this.overlays.toast(result.message, result);
  });

  protected addCard(): void {
    void this.navigation.push('AddNewCard', {
      Session: this.Session(),
      PaymentAccount: this.savedCards()?.method,
      StripeMemberID: this.savedCards()?.customerId,
      ParentClubImgUrl: this.parentClub()?.ParentClubAppIconURL,
    });
  }
}
