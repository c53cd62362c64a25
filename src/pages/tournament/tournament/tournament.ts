/*
 * Lists the upcoming tournaments of one venue, with a text search, directions and a way to enrol.
 * Data flows one way: the offer combines venues and tournaments, the chosen venue narrows it to
 * atVenue, the search narrows that to shown, and cards drops what has ended and adds the texts to
 * display. The venue and the search results can be set by the member, but fall back to their
 * computed values when the signals before them change. Times are checked in the last step, so the
 * passing of time doesn't undo a search.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { combineLatest, defer, map, tap } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import {
  addressOf,
  positionOf,
  TournamentDirections,
} from '../../../club/tournament/tournament-location.ts';
import { timesText } from '../../../club/tournament/tournament-record.ts';
import { type ListedTournament, Tournaments } from '../../../club/tournament/tournaments.ts';
import { isUpcoming, searchTournaments } from '../../../club/tournament/upcoming.ts';
import { injectNow } from '../../../services/calendar/current-time.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { safeFlatMap } from '../../../services/lists/safe-flat-map.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { NestSuperadmin } from '../../../services/web/nest/nest-superadmin.ts';
import { Field } from '../../../widgets/field/field.ts';
import { FilterChip } from '../../../widgets/filter-chip/filter-chip.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { LocationCard } from '../../../widgets/map/location-card.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The club's upcoming tournaments, one venue at a time. */
@Component({
  selector: 'club-tournament',
  imports: [Field, FilterChip, ListStatus, LocationCard, PageHeader],
  templateUrl: './tournament.html',
  styleUrl: './tournament.css',
})
export class TournamentPage {
  /** The stack that contains the tabs, if this page is one of them. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly allTournaments = inject(Tournaments);
  /**
   * May be missing, in which case the offer reads nothing and the lists below stay empty.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestSuperadmin);
  private readonly now = injectNow();
  private readonly overlays = inject(Overlays);
  private readonly directions = inject(TournamentDirections);

  /** The club's venues, and the tournaments of all of them, including past ones. */
  protected readonly offer = liveRead(
    () => this.member && this.readOffer(this.member.parentClubKey),
  );
  /**
   * Builds a new array for every new offer. That is what resets the venue, even when the venues
   * themselves are the same as before.
   */
  protected readonly venues = computed(() =>
    (this.offer()?.venues ?? []).map(({ ClubKey, ClubName }) => ({
      value: ClubKey,
      label: ClubName,
    })),
  );
  /** Returns to the first venue whenever the club's tournaments change. */
  protected readonly venue = linkedSignal(() => this.venues()[0]?.value ?? '');
  /**
   * The filter also returns a new array each time, so a new offer or another venue replaces the
   * search results.
   */
  private readonly atVenue = computed(() =>
    (this.offer()?.tournaments ?? []).filter(({ ClubKey }) => ClubKey === this.venue()),
  );
  /** The search results, until the text, the venue or the club's tournaments change. */
  private readonly shown = linkedSignal<readonly ListedTournament[]>(() => this.atVenue());
  /** Whether the search has left out any. */
  protected readonly isFiltered = computed(() => this.shown().length < this.atVenue().length);
  /**
   * Reads the current time here, so a tournament disappears when it ends while shown keeps the
   * search. An ended one doesn't count as filtered out, because isFiltered compares the lists
   * before this step.
   */
  protected readonly cards = computed(() =>
    safeFlatMap(this.shown(), (one) => (isUpcoming(one, this.now()) ? tournamentCard(one) : [])),
  );

  /**
   * Searches the whole venue, not the previous results, so a shorter text brings tournaments back.
   * With "Summer Cup" and "Doubles" at the venue, "cup" leaves one of two and isFiltered becomes
   * true.
   */
  protected search(text: string): void {
    this.shown.set(searchTournaments(text, this.atVenue()));
  }

  protected getDirection({ Location }: ListedTournament): void {
    this.directions.show(Location, 'position');
  }

  /**
   * Uses the stack around the tabs if there is one, so that the enrolment page covers them, and
   * passes it on for that page to use. Otherwise the app's navigation opens the page and
   * rootNavCtrl is undefined.
   */
  protected goToEnrollment({ $key: TournamentKey }: ListedTournament): void {
    const rootNavCtrl = this.rootNavCtrl();
    void (rootNavCtrl ?? this.navigation).push('TournamentEnrollPage', {
      TournamentKey,
      rootNavCtrl,
    });
  }

  private readOffer(parentClubKey: string) {
    const failed = () =>
      this.overlays.toast('Club fetch failed', { kind: 'error', duration: 2500 });
    // Defer sends the request on subscription, so a new subscription asks again. The tap shows the
    // toast but lets the error through, and the offer then fails as well.
    const venues = defer(() => this.nest.venues(parentClubKey)).pipe(
      tap({ error: failed }),
      map(({ data }) => data ?? []),
    );
    // Emits once both parts have arrived, and again when either changes. A changed tournament is
    // combined with the venues already loaded, without another request for them.
    return combineLatest({ venues, tournaments: this.allTournaments.published(parentClubKey) });
  }
}

/** The map's position if the club hasn't entered the location's. */
const defaultPosition = { latitude: 1.4410763, longitude: 103.8203441 };

/**
 * Keeps the record next to its texts, because getDirection and goToEnrollment take the record
 * itself.
 */
function tournamentCard(tournament: ListedTournament) {
  const { Location } = tournament;
  return {
    tournament,
    day: dateText(tournament.StartDate, 'ddd, Do MMM'),
    times: timesText(tournament),
    enrolBy: dateText(tournament.LastEnrolmentDate, 'Do MMM'),
    withdrawBy: dateText(tournament.LastWithdrawalDate, 'Do MMM'),
    position: positionOf(Location) ?? defaultPosition,
    address: addressOf(Location),
  };
}
