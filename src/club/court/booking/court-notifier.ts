import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, filter, take } from 'rxjs';
import type { PersonKeys } from '../../member/person-record.ts';
import { MemberNotifier } from '../../notification/member-notifier.ts';
import { NotificationSetups } from '../../notification/notification-setup.ts';
import { StaffNotifier } from '../../notification/staff-notifier.ts';

/** A booking that others hear of. */
export interface CourtBookingNotification {
  readonly booker: PersonKeys;
  /** "Sam Hartley"; without a name the administrators are not told. */
  readonly bookerName: string | undefined;
  /** The name of the court, or those of all slots where they came from the grid of all courts. */
  readonly courts: string | readonly string[];
  /** What the administrators' inbox files it under. */
  readonly purpose: 'Court Booking Confirm' | 'Booking Confirmation';
}

/** Tells the member and the club's administrators of a booking. Nobody waits for it. */
@Injectable({ providedIn: 'root' })
export class CourtNotifier {
  private readonly memberNotifier = inject(MemberNotifier);
  private readonly setups = inject(NotificationSetups);
  private readonly staffNotifier = inject(StaffNotifier);

  /** A club without any switch for notices wants none; how they are set does not matter here. */
  tell(notification: CourtBookingNotification): void {
    const { booker, bookerName, purpose } = notification;
    const texts = courtNoticeTexts(notification);
    this.setups
      .live(booker.parentClubKey)
      .pipe(
        take(1),
        filter((switches) => switches.length > 0),
        catchError((error: unknown) => {
          console.error('Nobody is told of the booking', error);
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

export function courtNoticeTexts({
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
