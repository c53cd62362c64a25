import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, filter, take } from 'rxjs';
import type { PersonKeys } from '../../member/person-record.ts';
import { MemberNotices } from '../../notice/member-notices.ts';
import { NotificationSetups } from '../../notice/notification-setup.ts';
import { StaffNotices } from '../../notice/staff-notices.ts';

/** A booking that others hear of. */
export interface CourtNews {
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
export class CourtNotices {
  private readonly member = inject(MemberNotices);
  private readonly setups = inject(NotificationSetups);
  private readonly staff = inject(StaffNotices);

  /** A club without any switch for notices wants none; how they are set does not matter here. */
  tell(news: CourtNews): void {
    const { booker, bookerName, purpose } = news;
    const texts = courtNoticeTexts(news);
    this.setups
      .live(booker.parentClubKey)
      .pipe(
        take(1),
        filter((switches) => switches.length > 0),
        catchError((refusal: unknown) => {
          console.error('Nobody is told of the booking', refusal);
          return EMPTY;
        }),
      )
      .subscribe(() => {
        this.member.tell(booker, { id: 106, purpose: 'Court Booking', text: texts.member });
        if (!bookerName) return;
        this.staff.tellAdministrators(booker.parentClubKey, texts.administrators, purpose);
      });
  }
}

export function courtNoticeTexts({ bookerName, courts }: Pick<CourtNews, 'bookerName' | 'courts'>) {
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
