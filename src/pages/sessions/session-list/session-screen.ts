/*
 * Turns the state of the shared catalogue into filter options, a heading and a text for an empty
 * search, and opens the pages for a session, a coach or the schools. The catalogue isn't provided
 * here, so it comes from a component further up, and filters set there apply here too. A typed
 * search goes the other way, into the catalogue, whose shown sessions then give the count. The
 * payer is read live from the family's participants.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map } from 'rxjs';
import { FamilyParticipants } from '../../../club/enrolment/joining/family-participants.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { parsedSession } from '../../../club/session/catalogue.ts';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import { SessionCatalogue } from '../../../club/session/session-catalogue.ts';
import { paymentKind } from '../../../club/session/session-record.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Field } from '../../../widgets/field/field.ts';
import { FilterChip } from '../../../widgets/filter-chip/filter-chip.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import type { SelectOption } from '../../../widgets/select/select.ts';
import { VirtualList, VirtualRows } from '../../../widgets/virtual-list/virtual-list.ts';
import { SessionRow } from './session-row.ts';

/** The list of the club's sessions, with a search and filters. */
@Component({
  selector: 'club-session-screen',
  imports: [Field, FilterChip, ListStatus, SessionRow, VirtualList, VirtualRows],
  templateUrl: './session-screen.html',
  styleUrl: './session-screen.css',
})
export class SessionScreen {
  protected readonly catalogue = inject(SessionCatalogue);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  /** School members can't book the club's sessions. They are sent to the schools instead. */
  protected readonly isOfSchool = inject(SignedInMember).person()?.kind === 'school member';

  /**
   * The empty value stands for no venue filter. It's the same empty key that emptySearch leaves
   * out of its text.
   */
  protected readonly venues = computed(() => [
    { value: '', label: 'All' },
    ...this.catalogue.venues().map(({ $key, ClubName }) => ({ value: $key, label: ClubName })),
  ]);
  /**
   * Unlike the venues and coaches, the activities have no entry for all of them, so emptySearch
   * names the activity without a check.
   */
  protected readonly activities = computed(() =>
    this.catalogue.activities().map(({ key, name }) => ({ value: key, label: name })),
  );
  protected readonly coaches = computed(() => [
    { value: '', label: 'All Coaches' },
    ...this.catalogue.coaches().map((coach) => ({ value: coach.CoachKey, label: fullName(coach) })),
  ]);

  /** The signed-in member. Club members have their own prices. */
  protected readonly payer = toSignal(
    inject(FamilyParticipants)
      .live()
      .pipe(
        map(([member]) => member ?? {}),
        retryOnRevisit(),
      ),
  );

  /** Cleared when a filter changes, and at each visit, because the venues are then read again. */
  protected readonly searched = linkedSignal({
    // The values themselves aren't used. They are read here so that a change in one of them runs
    // the computation again, which empties the text.
    source: () => [
      this.catalogue.venues(),
      this.catalogue.clubKey(),
      this.catalogue.activityKey(),
      this.catalogue.coachKey(),
    ],
    computation: () => '',
  });

  /**
   * Counts the sessions that are shown, not all that were loaded.
   */
  protected readonly count = computed(() => this.catalogue.shown().length);
  /** Contains the number only once all sessions have loaded. */
  protected readonly heading = computed(() => {
    // Before that state, a number could be too low. Afterwards, 0 gives "0 sessions" and 1 gives
    // "1 session".
    if (this.catalogue.sessions.state() !== 'loaded') return 'Sessions';
    return this.count() === 1 ? '1 session' : `${this.count()} sessions`;
  });

  /** The heading if a search finds nothing: "Nothing found in Tennis at Park Lane". */
  protected readonly emptySearch = computed(() => {
    // If the catalogue has no sessions at all, the search isn't the reason for the empty list, so
    // there is no heading.
    if (!this.catalogue.sessions().length) return undefined;
    const { activityKey, clubKey, coachKey } = this.catalogue;
    // An empty key makes the whole expression an empty string, so that part disappears. With only
    // Tennis chosen, the result is "Nothing found in Tennis".
    const venue = clubKey() && ` at ${labelOf(this.venues(), clubKey())}`;
    const coach = coachKey() && ` with ${labelOf(this.coaches(), coachKey())}`;
    return `Nothing found in ${labelOf(this.activities(), activityKey())}${venue}${coach}`;
  });

  /**
   * The text is kept in searched for this screen and also handed to the catalogue. Both have to be
   * set, because clearing searched doesn't go through this method.
   */
  protected search(text: string): void {
    this.searched.set(text);
    this.catalogue.search(text);
  }

  protected openSession(session: ListedSession): void {
    // Weekly sessions have a page of their own. Every other payment kind opens the general
    // enrolment page.
    const page = paymentKind(session) === 'weekly' ? 'WeeklysesdetailsPage' : 'EnroleInSession';
    void this.navigation.pushOverTabs(page, {
      SessionDetails: parsedSession(session),
      CoachDetails: this.catalogue.activityCoachOf(session),
      ClubDetails: this.catalogue.venueOf(session),
    });
  }

  protected openSchools(): void {
    void this.navigation.openTab('School');
  }

  protected async openCoach(session: ListedSession): Promise<void> {
    // The coach is looked up only at the tap, behind a loader. If the lookup gives nothing, no
    // page opens.
    const coachInformation = await this.overlays.withLoader('Please wait', () =>
      this.catalogue.coachOf(session),
    );
    if (coachInformation) await this.navigation.pushOverTabs('CoachDetails', { coachInformation });
  }
}

function labelOf(options: readonly SelectOption[], chosen: string): string {
  // Gives an empty text if the key isn't among the options, for example while they are still
  // empty.
  return options.find(({ value }) => value === chosen)?.label ?? '';
}
