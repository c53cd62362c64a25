import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { PlaceCard } from '../../../widgets/place-card/place-card.ts';
import type { FamilyCard } from './family-card.ts';
import { HomeRecords } from './home-records.ts';
import { HomeSection } from './home-section.ts';

/** A section about something that the family takes part in, with a card for each place. */
@Component({
  selector: 'club-family-section',
  imports: [HomeSection, PlaceCard],
  template: `
    <club-home-section
      [heading]="heading()"
      [filled]="showsWhenEmpty() || (places()?.length ?? 0)"
      [complete]="records.isFamilyComplete()"
    >
      <ul class="list">
        @for (card of cards(); track card.id) {
          <li>
            <club-place-card
              [when]="card.when"
              [who]="card.who"
              [what]="card.what"
              [payment]="card.payment"
              (click)="opened.emit(card)"
            />
          </li>
        }
      </ul>
      <ng-content />
    </club-home-section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FamilySection<Card extends FamilyCard<unknown>> {
  readonly heading = input.required<string>();
  /** No value before the answer. The heading shows also where no place has a card. */
  readonly places = input.required<readonly unknown[] | undefined>();
  readonly cards = input.required<readonly Card[]>();
  /** Whether it shows without places, too. Its content then says why there are none. */
  readonly showsWhenEmpty = input(false);
  /** A card was tapped. */
  readonly opened = output<Card>();

  protected readonly records = inject(HomeRecords);
}
