import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, EMPTY, filter, switchMap, take } from 'rxjs';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { injectClubContacts } from '../mail/club-contacts.ts';
import { Family } from '../member/family.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { MemberNotifier, type NotificationContent } from '../notification/member-notifier.ts';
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

/**
 * The types in the club's notification settings that allow notifications about a feature's
 * payments.
 */
export interface PaymentNotificationTypes extends StaffNotificationTypes {
  readonly member: string;
}

/** Options that differ between payment methods. */
interface PaymentNotificationOptions
  extends
    Pick<NotificationContent, 'inboxText' | 'sender' | 'date'>,
    Omit<StaffNotificationOptions, 'purpose'> {}

/**
 * Knows who pays and who is notified. The page provides this service, calls `setActivity`, and
 * calls `notify` after the payment. `payer` and `club` are incomplete until they have loaded.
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
  private readonly settingsAndCurrency = combineLatest([
    toObservable(this.club),
    toObservable(this.currency),
  ]);

  setActivity(activity: ActivityKeys): void {
    this.activity.set(activity);
  }

  /** Contains the current time, so call it just before the payment. */
  orderNumber(): string {
    return orderNumber(this.club().parentClub?.ParentClubOrderNoPrefix, new Date());
  }

  /**
   * The administrators and coaches to notify, with a line for each payment. The returned object is
   * empty at first. It fills once the club's settings and currency have loaded.
   */
  staffRecipients(
    types: StaffNotificationTypes,
    linesIn: (currencySymbol: string) => readonly StaffLine[],
  ): SendTo {
    const sendTo = noRecipients();
    this.settingsAndCurrency
      .pipe(
        filter(
          ([{ notificationSetups }, currency]) =>
            notificationSetups.length > 0 && currency !== undefined,
        ),
        take(1),
        switchMap(([{ notificationSetups }, currency]) => {
          const lines = linesIn(currency?.CurrencySymbol ?? '');
          const parentClub = this.activity()?.ParentClubKey ?? '';
          return this.staffNotifier.collect(sendTo, parentClub, lines, notificationSetups, types);
        }),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe();
    return sendTo;
  }

  /** Notifies the member and the staff, as far as the club's settings allow it. */
  notify(
    types: PaymentNotificationTypes,
    sendTo: SendTo | undefined,
    { keptBy, ...notice }: PaymentNotificationOptions = {},
  ): void {
    const allowed = allowedNotification(this.club().notificationSetups, types.member);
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

  /** For payments about which the member is notified in another way. */
  notifyStaff(sendTo: SendTo, options?: StaffNotificationOptions): void {
    this.staffNotifier.send(sendTo, this.activity()?.ParentClubKey ?? '', options);
  }
}
