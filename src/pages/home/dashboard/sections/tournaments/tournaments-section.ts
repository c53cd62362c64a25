import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map } from 'rxjs';
import { fullName } from '../../../../../club/member/full-name.ts';
import { paymentState } from '../../../../../club/payment/payment-state.ts';
import {
  type TournamentEntry,
  tournamentEntries,
} from '../../../../../club/tournament/tournament-entries.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { injectPageShown } from '../../../../../services/navigation/page-visits.ts';
import { PlaceCard } from '../../../../../widgets/place-card/place-card.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

interface Shown {
  readonly source: { readonly visit?: number };
  readonly value?: readonly TournamentEntry[];
}

/** The tournaments that the family plays in. */
@Component({
  selector: 'club-tournaments-section',
  imports: [HomeSection, PlaceCard],
  template: `
    <club-home-section
      heading="Tournament"
      [filled]="entries()?.length"
      [complete]="records.isFamilyComplete()"
    >
      <ul class="list">
        @for (entry of entries(); track entry.MemberKey + entry.Key) {
          <li>
            <club-place-card
              [when]="[entry.StartDate, entry.StartTime]"
              [who]="fullName(entry)"
              [what]="[entry.TournamentName]"
              [payment]="paymentState(entry)"
              (click)="gotoDetailsTournament(entry)"
            />
          </li>
        }
      </ul>
    </club-home-section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TournamentsSection {
  protected readonly records = inject(HomeRecords);
  private readonly navigation = inject(Navigation);
  protected readonly fullName = fullName;
  protected readonly paymentState = paymentState;

  private readonly visit = toSignal(injectPageShown().pipe(map((_, again) => again + 1)));
  /** Each visit to the page starts anew with what the records say. */
  protected readonly entries = linkedSignal({
    source: () => ({ family: this.records.family(), visit: this.visit() }),
    computation: ({ family, visit }, before?: Shown): TournamentEntry[] | undefined =>
      family &&
      tournamentEntries(
        family,
        this.records.today(),
        before?.source.visit === visit ? before?.value : [],
      ),
  });

  protected gotoDetailsTournament({ Key, MemberKey }: TournamentEntry): void {
    void this.navigation.main.push('TournamentDetailsPage', { TournamentKey: Key, MemberKey });
  }
}
