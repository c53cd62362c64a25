/*
 * Reads the venue's card setup first, and asks for the member's points once the setup puts the
 * card at this section's position. The setup is thus the gate for everything else: `isHere` is
 * derived from it, and `points` from `isHere`. Colour, icon and name come from the shared home
 * records instead.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { defer, EMPTY, map } from 'rxjs';
import {
  cardColour,
  cardPosition,
  LoyaltyCards,
} from '../../../../../club/loyalty/loyalty-card.ts';
import { fullName } from '../../../../../club/member/full-name.ts';
import { type LiveRead, liveRead } from '../../../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { CardColour } from '../../../../../widgets/colour/card-colour.ts';
import { LoyaltyCard } from '../../../../../widgets/loyalty-card/loyalty-card.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

/** The member's loyalty card. Only the one at the top opens the wallet. */
@Component({
  selector: 'club-loyalty-card-section',
  imports: [CardColour, HomeSection, LoyaltyCard],
  templateUrl: './loyalty-card-section.html',
  styles: '.card { max-width: 480px; margin: 0; }',
})
export class LoyaltyCardSection {
  /** The section only shows if the member's venue has chosen this position for the card. */
  readonly position = input.required<'top' | 'foot'>();

  private readonly records = inject(HomeRecords);
  private readonly navigation = inject(Navigation);
  private readonly cards = inject(LoyaltyCards);

  /**
   * The member is looked at once, when the component is created. Without one, `EMPTY` emits
   * nothing, so the setup stays undefined.
   */
  protected readonly setup = toSignal(
    this.records.member ? this.cards.setup(this.records.member).pipe(retryOnRevisit()) : EMPTY,
  );
  /**
   * Undefined while the setup has no value, false if there is none or it names the other position.
   * The position is read inside the computed because inputs are not yet set while fields are
   * initialised.
   */
  protected readonly isHere = computed(() => {
    const setup = this.setup();
    return setup === undefined ? undefined : !!setup && cardPosition(setup) === this.position();
  });

  /** Keeps the earlier points if a new response leaves them out. */
  protected readonly points: LiveRead<number | undefined> = liveRead(() => {
    // The type of `points` is written out because its initialiser refers to itself.
    const { member } = this.records;
    // `defer` puts off the request until something subscribes, and makes a new one for each
    // subscription.
    const read = this.isHere() && member && defer(() => this.cards.points(member));
    // After 120 points, a response without a number keeps 120, and a first one gives 0. A real 0
    // replaces the 120, since `??` skips just null and undefined.
    return read ? read.pipe(map((response) => response ?? this.points() ?? 0)) : undefined;
  });

  protected readonly colour = computed(() => cardColour(this.records.parentClub()));
  protected readonly clubIcon = computed(() => this.records.parentClub()?.ParentClubAppIconURL);
  protected readonly memberName = computed(() => fullName(this.records.family()?.[0]?.record));

  protected gotowallet(): void {
    void this.navigation.pushOverTabs('LoyaltyProfile');
  }
}
