import { inject, Injectable, type Signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import {
  combineLatest,
  firstValueFrom,
  map,
  type Observable,
  of,
  startWith,
  switchMap,
  take,
} from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import {
  type NotificationCenterSetup,
  NotificationSetups,
} from '../notification/notification-setup.ts';
import { type ParentClub, parentClubPath } from '../parent-club/parent-club.ts';

/** The club's own addresses for the mails about one activity, each for one purpose. */
export interface EmailSetup {
  /** Enrolments and changed fees. */
  MemberSessionEnrollment?: string;
  /** Copies of questions about a session, and unenrolments. */
  MemberForSessionQuery?: string;
  SchoolSessionQuery?: string;
  SessionOnlinePayment?: string;
  SchoolSessionBookingPayment?: string;
  HolidaycampBookingPayment?: string;
  CourtBooking?: string;
}

/** What the club offers at a venue, or the record of something that belongs to it. */
interface OfferedActivity {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly ActivityKey: string;
}

/** How the club hears and tells of what members do in an activity. */
export interface Contacts {
  /** Null where there is no record, or none that the club gives; no value until that is known. */
  readonly parentClub?: ParentClub | null;
  readonly emails: EmailSetup;
  /** Which notices members get. */
  readonly notices: readonly NotificationCenterSetup[];
}

export const noContacts: Contacts = { emails: {}, notices: [] };

/** For a page about something that the club offers: the contacts as they arrive. */
export function injectClubContacts(
  activity: Signal<OfferedActivity | undefined>,
): Signal<Contacts> {
  const contacts = inject(ClubContacts);
  return toSignal(
    toObservable(activity).pipe(
      switchMap((known) => (known ? contacts.of(known) : of(noContacts))),
    ),
    { initialValue: noContacts },
  );
}

@Injectable({ providedIn: 'root' })
export class ClubContacts {
  private readonly firebase = inject(FirebaseService);
  private readonly notificationSetups = inject(NotificationSetups);

  /** Begins with none of the records, which arrive one by one: nobody waits for them. */
  of(activity: OfferedActivity): Observable<Contacts> {
    return combineLatest({
      parentClub: this.parentClub(activity).pipe(
        retryOnRevisit<ParentClub | null>(null),
        startWith(undefined),
      ),
      emails: this.emails(activity).pipe(retryOnRevisit(), startWith({})),
      notices: this.notificationSetups
        .live(activity.ParentClubKey)
        .pipe(retryOnRevisit(), startWith([])),
    });
  }

  /** All that a mail needs, for one that can wait until it has come. */
  forMail(activity: OfferedActivity): Promise<Pick<Contacts, 'parentClub' | 'emails'>> {
    return firstValueFrom(
      combineLatest({ parentClub: this.parentClub(activity), emails: this.emails(activity) }),
    );
  }

  private parentClub({ ParentClubKey }: OfferedActivity): Observable<ParentClub | null> {
    return this.firebase.live<ParentClub>(parentClubPath(ParentClubKey)).pipe(take(1));
  }

  private emails({ ParentClubKey, ClubKey, ActivityKey }: OfferedActivity): Observable<EmailSetup> {
    if (!ActivityKey) return of({});
    const setups = `EmailSetup/Type2/${ParentClubKey}/${ClubKey}/ActivityEmailSetup/${ActivityKey}`;
    return this.firebase.getAll<EmailSetup>(setups).pipe(
      map(([first]) => first ?? {}),
      take(1),
    );
  }
}
