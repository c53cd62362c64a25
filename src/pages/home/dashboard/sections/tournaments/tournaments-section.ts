/*
 * Shows a card for each tournament entry of the family and opens the details of the one that is
 * tapped. The entries are worked out again when the family's records change, and the previous list
 * is handed back to tournamentEntries as long as the page visit is the same.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map } from 'rxjs';
import {
  tournamentEntries,
  type TournamentEntry,
} from '../../../../../club/tournament/tournament-entries.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { injectPageVisits } from '../../../../../services/navigation/page-visits.ts';
import { familyCard } from '../../family-card.ts';
import { FamilySection } from '../../family-section.ts';
import { HomeRecords } from '../../home-records.ts';

/**
 * The part of the linked signal's previous state that the computation reads.
 */
interface Shown {
  readonly source: { readonly visit?: number };
  readonly value?: readonly TournamentEntry[];
}

/** The tournaments that the family plays in. */
@Component({
  selector: 'club-tournaments-section',
  imports: [FamilySection],
  template: `
    <club-family-section
      heading="Tournament"
      [places]="entries()"
      [cards]="cards()"
      (opened)="gotoDetailsTournament($event.place)"
    />
  `,
})
export class TournamentsSection {
  private readonly records = inject(HomeRecords);
  private readonly navigation = inject(Navigation);

  /**
   * Counts the visits from 1, as the index in map starts at 0. It is undefined until the first one
   * is reported.
   */
  private readonly visit = toSignal(injectPageVisits().pipe(map((_, again) => again + 1)));
  /**
   * Within a visit, the entries of a child who leaves the club stay. Each visit starts with a fresh
   * list.
   */
  protected readonly entries = linkedSignal({
    source: () => ({ family: this.records.family(), visit: this.visit() }),
    // If the family's records change during visit 2, the list from visit 2 is passed on. Once
    // visit 3 begins, the numbers differ and an empty list goes in instead. Without family records
    // the result is undefined, not an empty list.
    computation: ({ family, visit }, previous?: Shown): TournamentEntry[] | undefined =>
      family &&
      tournamentEntries(
        family,
        this.records.today(),
        previous?.source.visit === visit ? previous?.value : [],
      ),
  });

  protected readonly cards = computed(() =>
    (this.entries() ?? []).map((entry) =>
      familyCard(entry, {
        when: [entry.StartDate, entry.StartTime],
        what: [entry.TournamentName],
      }),
    ),
  );

  protected gotoDetailsTournament({ Key, MemberKey }: TournamentEntry): void {
    void this.navigation.pushOverTabs('TournamentDetailsPage', { TournamentKey: Key, MemberKey });
  }
}
