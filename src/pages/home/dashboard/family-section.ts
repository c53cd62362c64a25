import { Component, inject, input, output } from '@angular/core';
import { PlaceCard } from '../../../widgets/place-card/place-card.ts';
import type { FamilyCard } from './family-card.ts';
import { HomeRecords } from './home-records.ts';
import { HomeSection } from './home-section.ts';

/** A section of the home screen with a card for each of the family's places. */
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
})
export class FamilySection<Card extends FamilyCard<unknown>> {
  readonly heading = input.required<string>();
  /**
   * Undefined while they are being read. The heading shows if there are any, even if none has a
   * card.
   */
  readonly places = input.required<readonly unknown[] | undefined>();
  readonly cards = input.required<readonly Card[]>();
  /** Shows the section even without places. Its content then says why there are none. */
  readonly showsWhenEmpty = input(false);
  readonly opened = output<Card>();

  protected readonly records = inject(HomeRecords);
}
