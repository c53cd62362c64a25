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

/** The club's email addresses for one activity. Each field is for one kind of email. */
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

/** An activity at a venue, or any record with these keys, such as a session. */
interface OfferedActivity {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly ActivityKey: string;
}

/** Whom to email and notify about what members do in an activity. */
export interface Contacts {
  /** Undefined while it is loading. Null if there is no record or it can't be read. */
  readonly parentClub?: ParentClub | null;
  readonly emails: EmailSetup;
  /** Which notifications the club allows. */
  readonly notificationSetups: readonly NotificationCenterSetup[];
}

export const noContacts: Contacts = { emails: {}, notificationSetups: [] };

/** For a page about an activity. Starts without contacts, and fills up as they are read. */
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

  /** Emits at once, before any of the records has been read, and again after each one. */
  of(activity: OfferedActivity): Observable<Contacts> {
    return combineLatest({
      parentClub: this.parentClub(activity).pipe(
        retryOnRevisit<ParentClub | null>(null),
        startWith(undefined),
      ),
      emails: this.emails(activity).pipe(retryOnRevisit(), startWith({})),
      notificationSetups: this.notificationSetups
        .live(activity.ParentClubKey)
        .pipe(retryOnRevisit(), startWith([])),
    });
  }

  /** Waits until everything that an email needs has been read. */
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
