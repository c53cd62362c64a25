import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, EMPTY, filter, switchMap, take } from 'rxjs';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { injectClubContacts } from '../mail/club-contacts.ts';
import { Family } from '../member/family.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type MemberNotice, MemberNotifier } from '../notification/member-notifier.ts';
import { allowedNotification } from '../notification/notification-setup.ts';
import {
  noRecipients,
  type SendTo,
  type StaffLine,
  type StaffNotificationOptions,
  type StaffNotificationTypes,
  StaffNotifier,
} from '../notification/staff-notifier.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import type { ActivityKeys } from './method/payment-setup.ts';
import { orderNumber } from './request/order-number.ts';

/** The club's switches for what is told of a feature's payments. */
export interface PaymentNotificationTypes extends StaffNotificationTypes {
  readonly member: string;
}

/** In what the notices of one way to pay differ from the others'. */
interface PaymentNews
  extends
    Pick<MemberNotice, 'inboxText' | 'sender' | 'date'>,
    Omit<StaffNotificationOptions, 'purpose'> {}

/**
 * Who pays and who hears of it, as far as that is known yet. A page provides it, tells it which
 * activity is paid for, and has it tell the others once the payment stands.
 */
@Injectable()
export class PaymentParties {
  private readonly currency = inject(ClubCurrency).current;
  private readonly destroyed = inject(DestroyRef);
  private readonly member = inject(SignedInMember);
  private readonly memberNotifier = inject(MemberNotifier);
  private readonly staffNotifier = inject(StaffNotifier);

  private readonly activity = signal<ActivityKeys | undefined>(undefined);
  private readonly person = this.member.person();

  readonly payer = toSignal(
    this.person ? inject(Family).person(this.person).pipe(take(1), retryOnRevisit()) : EMPTY,
  );
  readonly club = injectClubContacts(this.activity);
  private readonly switchesAndCurrency = combineLatest([
    toObservable(this.club),
    toObservable(this.currency),
  ]);

  setActivity(activity: ActivityKeys): void {
    this.activity.set(activity);
  }

  /** For a payment that is made now. */
  orderNumber(): string {
    return orderNumber(this.club().parentClub?.ParentClubOrderNoPrefix, new Date());
  }

  /**
   * The administrators and coaches to tell, with a line for each due. They are looked up once,
   * when the club's switches and its currency have arrived.
   */
  staffRecipients(
    types: StaffNotificationTypes,
    linesIn: (currencySymbol: string) => readonly StaffLine[],
  ): SendTo {
    const sendTo = noRecipients();
    this.switchesAndCurrency
      .pipe(
        filter(([{ notices }, currency]) => notices.length > 0 && currency !== undefined),
        take(1),
        switchMap(([{ notices }, currency]) => {
          const lines = linesIn(currency?.CurrencySymbol ?? '');
          const parentClub = this.activity()?.ParentClubKey ?? '';
          return this.staffNotifier.collect(sendTo, parentClub, lines, notices, types);
        }),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe();
    return sendTo;
  }

  /** Tells the member and the staff of a payment, as far as the club has that switched on. */
  notify(
    types: PaymentNotificationTypes,
    sendTo: SendTo | undefined,
    { keptBy, ...notice }: PaymentNews = {},
  ): void {
    const allowed = allowedNotification(this.club().notices, types.member);
    if (this.person && allowed) {
      this.memberNotifier.notify(this.person, {
        id: 106,
        purpose: allowed.Type,
        text: allowed.NotificationText,
        ...notice,
      });
    }
    if (sendTo) this.notifyStaff(sendTo, { keptBy, date: notice.date });
  }

  /** For a payment of which the member hears in another way. */
  notifyStaff(sendTo: SendTo, news?: StaffNotificationOptions): void {
    this.staffNotifier.send(sendTo, this.activity()?.ParentClubKey ?? '', news);
  }
}
