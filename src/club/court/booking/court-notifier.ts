import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, filter, take } from 'rxjs';
import type { PersonKeys } from '../../member/person-record.ts';
import { MemberNotifier } from '../../notification/member-notifier.ts';
import { NotificationSetups } from '../../notification/notification-setup.ts';
import { StaffNotifier } from '../../notification/staff-notifier.ts';

export interface CourtBookingNotification {
  readonly booker: PersonKeys;
  /** "Sam Hartley". If undefined, the administrators aren't notified. */
  readonly bookerName: string | undefined;
  /** The name of the court. A booking from the grid of all courts has one name for each slot. */
  readonly courts: string | readonly string[];
  /** The category in the administrators' inbox. */
  readonly purpose: 'Court Booking Confirm' | 'Booking Confirmation';
}

/** Notifies the member and the club's administrators of a booking. Callers don't wait for it. */
@Injectable({ providedIn: 'root' })
export class CourtNotifier {
  private readonly memberNotifier = inject(MemberNotifier);
  private readonly setups = inject(NotificationSetups);
  private readonly staffNotifier = inject(StaffNotifier);

  /** Does nothing if the club has no notification settings. Their values don't matter here. */
  notify(notification: CourtBookingNotification): void {
    const { booker, bookerName, purpose } = notification;
    const texts = courtNotificationTexts(notification);
    this.setups
      .live(booker.parentClubKey)
      .pipe(
        take(1),
        filter((switches) => switches.length > 0),
        catchError((error: unknown) => {
          console.error('Nobody was notified of the booking', error);
          return EMPTY;
        }),
      )
      .subscribe(() => {
        this.memberNotifier.notify(booker, {
          id: 106,
          purpose: 'Court Booking',
          text: texts.member,
        });
        if (!bookerName) return;
        this.staffNotifier.notifyAdministrators(
          booker.parentClubKey,
          texts.administrators,
          purpose,
        );
      });
  }
}

export function courtNotificationTexts({
  bookerName,
  courts,
}: Pick<CourtBookingNotification, 'bookerName' | 'courts'>) {
  if (typeof courts === 'string') {
    return {
      member: `Your booking for ${courts} is confirmed`,
      administrators: `${bookerName} has just booked ${courts}`,
    };
  }
  const names = courts.map((court) => `${court} `).join('');
  return {
    member: `Your booking for ${names}is confirmed.`,
    administrators: `${bookerName} has just booked for ${names}`,
  };
}
