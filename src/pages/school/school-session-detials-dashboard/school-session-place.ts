/*
 * Shows one school place with its live data and offers the actions that its state allows. The
 * place passed in is overlaid with the member's stored copy, and the texts, the action options and
 * the question to the club derive from that merged place. The activity and the contacts are read
 * separately, by the keys of the place passed in. The actions give the other pages the merged
 * place, so those pages start from the latest known state.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { switchMap } from 'rxjs';
import { schoolPlaceActions } from '../../../club/enrolment/place-actions.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { weeksText } from '../../../club/place/booked-place.ts';
import { injectPlaceContacts } from '../../../club/place/place-contacts.ts';
import { questionAboutPlace } from '../../../club/place/question-about-place.ts';
import { Withdrawal } from '../../../club/place/withdrawal.ts';
import { schoolActivityText } from '../../../club/school/school-activity.ts';
import {
  type MemberSchoolSession,
  schoolPlacePaths,
} from '../../../club/school/school-place-record.ts';
import type { SchoolPlace } from '../../../club/school/school-places.ts';
import { SchoolWithdrawal } from '../../../club/school/school-withdrawal.ts';
import { activitiesPath, type Activity } from '../../../club/venue/activity-record.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PlaceContact } from '../../../widgets/place-summary/place-contact.ts';
import { PlaceSummary } from '../../../widgets/place-summary/place-summary.ts';

/**
 * Handed on unchanged to the payment page.
 */
export interface ParticipantName {
  readonly FirstName: string;
  readonly LastName: string;
}

/**
 * The withdrawal services are provided here, so each instance of this component gets its own, and
 * the running state it shows belongs to its own place.
 */
@Component({
  selector: 'club-school-session-place',
  imports: [Amount, Icon, PlaceContact, PlaceSummary],
  providers: [SchoolWithdrawal, Withdrawal],
  templateUrl: './school-session-place.html',
  styles: `
    :host {
      display: contents;
    }

    /* A whole sentence doesn't fit beside its label. */
    .sum .muted {
      grid-column: 1 / -1;
      margin-top: -8px;
      text-align: start;
    }
  `,
})
export class SchoolSessionPlace {
  /** The place as it was when the page was opened. */
  readonly initialPlace = input.required<SchoolPlace>();
  readonly participant = input<ParticipantName>();

  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly withdrawal = inject(SchoolWithdrawal);
  /**
   * The signal of the injected Withdrawal that tells whether a withdrawal is under way.
   */
  protected readonly isLeaving = inject(Withdrawal).withdraw.isRunning;

  /**
   * Given as a function because a required input can't be read while the component is being
   * constructed. Without a signed-in member there is no path, and so no live read.
   */
  private readonly record = liveRead(() => {
    const copies = this.member && schoolPlacePaths(this.initialPlace(), this.member);
    return copies && this.firebase.live<MemberSchoolSession>(copies.member);
  });
  /**
   * The live record comes last and so wins: a place opened as 'Due' turns to 'Pending
   * Verification' when the copy does. Fields that the copy lacks keep their opening value, and
   * until it arrives the spread adds nothing.
   */
  protected readonly place = computed<SchoolPlace>(() => ({
    ...this.initialPlace(),
    ...this.record(),
  }));
  private readonly contacts = injectPlaceContacts(this.initialPlace);
  /**
   * A new place switches to its own activity and drops the previous read. The retry sits inside
   * switchMap, so it repeats the read for the current activity and an error there doesn't end the
   * outer stream.
   */
  private readonly activityRecord = toSignal(
    toObservable(this.initialPlace).pipe(
      switchMap(({ ParentClubKey, ClubKey, ActivityKey }) =>
        this.firebase
          .live<Activity>(`${activitiesPath(ParentClubKey, ClubKey)}/${ActivityKey}`)
          .pipe(retryOnRevisit()),
      ),
    ),
  );
  /**
   * Undefined until the activity has been read. After that it combines the names of the activity,
   * category and level, as in "Tennis-Juniors/Red", and follows changes to the place as well.
   */
  protected readonly activity = computed(() => {
    const record = this.activityRecord();
    return record ? schoolActivityText(record, this.place()) : undefined;
  });
  protected readonly picture = computed(() => this.contacts().parentClub?.SessionDetailsImageUrl);
  protected readonly weeks = computed(() => weeksText(this.place()));
  protected readonly payBy = computed(() => dateText(this.place().PayByDate, 'D-MMM-YYYY'));
  /**
   * Derived from the merged place, so a new payment status changes the offered buttons while the
   * page is open.
   */
  protected readonly options = computed(() => schoolPlaceActions(this.place()));
  protected readonly question = computed(() => questionAboutPlace(this.place(), this.contacts()));

  protected attendance(): void {
    void this.navigation.push('Attendance', { Session: this.place() });
  }

  /**
   * The payment page needs the participant's name beside the place, because it takes both as
   * inputs.
   */
  protected goTopay(): void {
    void this.navigation.push('SchoolSessionPaymentDetail', {
      SchoolSession: this.place(),
      MemberObject: this.participant(),
    });
  }

  protected readonly showAmend = oneAtATime(async () => {
    const isSure = await this.overlays.confirm(
      'Amend session amount',
      'Are you sure you want to amend the session amount?',
    );
    if (!isSure) return;
    // The place and the contacts are read after the answer, so changes that arrived while the
    // question was open are included.
    await this.navigation.push('AmendSessionAmount', {
      SelectedSession: this.place(),
      MemberDetails: this.contacts().member,
      FromPage: 'SchoolSession',
    });
  });

  protected removeSession(): void {
    // No question is asked here before the withdrawal starts. The service receives the place as it
    // is at the moment of the tap.
    void this.withdrawal.withdraw(this.place());
  }
}
