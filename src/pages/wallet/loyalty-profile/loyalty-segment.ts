/*
 * Loads the loyalty setup, points balance and transactions with the signed-in member's details,
 * and turns them into what the template shows. The `member` input only picks the club for the
 * setup and supplies the name to show. The history feeds the rows, and its state is combined with
 * that of the points. Converting points hands the loaded setup and balance to the next page.
 */
import { Component, computed, inject, input } from '@angular/core';
import { defer, map } from 'rxjs';
import { LoyaltyCards } from '../../../club/loyalty/loyalty-card.ts';
import { pointsRows } from '../../../club/loyalty/points-history.ts';
import { Family } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import type { Person } from '../../../club/member/person-record.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import {
  combinedState,
  derivedRead,
  type LiveRead,
  liveRead,
} from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { LoyaltyTransaction } from '../../../services/web/nest/nest-loyalty.ts';
import { CardColour } from '../../../widgets/colour/card-colour.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { LoyaltyCard } from '../../../widgets/loyalty-card/loyalty-card.ts';

/** The member's points, and how they were earned and spent. */
@Component({
  selector: 'club-loyalty-segment',
  imports: [CardColour, ListStatus, LoyaltyCard],
  templateUrl: './loyalty-segment.html',
  styleUrl: './history.css',
})
export class LoyaltySegment {
  readonly colour = input.required<string>();
  readonly clubIcon = input.required<string | undefined>();
  readonly member = input.required<Partial<Person> | undefined>();

  private readonly cards = inject(LoyaltyCards);
  private readonly family = inject(Family);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly signedIn = inject(SignedInMember).person();

  protected readonly setup = liveRead(() => {
    // An empty `ClubKey` falls through to the signed-in member's key too, because this is `||` and
    // not `??`.
    const clubKey = this.member()?.ClubKey || this.signedIn?.clubKey;
    return this.signedIn && this.cards.setup({ ...this.signedIn, clubKey: clubKey ?? '' });
  });
  /** Keeps the earlier points if a new response leaves them out. */
  protected readonly points: LiveRead<number | undefined> = liveRead(() => {
    const { signedIn } = this;
    const read = signedIn && defer(() => this.cards.points(signedIn));
    // `this.points()` is read when the response arrives, so it gives the latest balance. With 120
    // shown, an undefined response leaves 120, but a response of 0 replaces it. Before the first
    // balance, the result is 0.
    return read?.pipe(map((response) => response ?? this.points() ?? 0));
  });
  protected readonly history: LiveRead<readonly LoyaltyTransaction[] | undefined> = liveRead(() => {
    const { signedIn } = this;
    const read = signedIn && defer(() => this.cards.history(signedIn));
    // An empty list counts as a response and replaces the earlier rows. Only null or undefined
    // keeps them.
    return read?.pipe(map((response) => response ?? this.history() ?? []));
  });
  protected readonly rows = computed(() => pointsRows(this.history() ?? []));
  protected readonly reads = derivedRead(this.history, () =>
    combinedState(this.points, this.history),
  );

  private readonly ownRecord = liveRead(() => {
    const { FirstName, LastName } = this.member() ?? {};
    // One missing name is enough to load the record. With both given, nothing is read.
    return FirstName && LastName ? undefined : this.signedIn && this.family.person(this.signedIn);
  });
  protected readonly memberName = computed(() => {
    // Falls back name by name: a given first name stays even if the last name comes from the
    // record.
    const [given, own] = [this.member(), this.ownRecord()];
    return fullName({
      FirstName: given?.FirstName || own?.FirstName,
      LastName: given?.LastName || own?.LastName,
    });
  });

  protected convertPoints(): void {
    // A balance that is still undefined counts as 0, so it ends at the toast and nothing is
    // pushed.
    const points = this.points() ?? 0;
    if (points <= 0) {
      this.overlays.toast("You don't have enough balance.", { kind: 'error', duration: 3000 });
      return;
    }
    void this.navigation.push('ConvertPoint', {
      loyaltySetup: this.setup() ?? [],
      totalPointBalance: points,
      ParentClubAppIconURL: this.clubIcon(),
    });
  }
}
