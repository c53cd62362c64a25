import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import { listedPrice } from '../../../club/session/listed-price.ts';
import { SessionCatalogue } from '../../../club/session/session-catalogue.ts';
import { paymentKind } from '../../../club/session/session-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { Field } from '../../../widgets/field/field.ts';
import { FilterChip } from '../../../widgets/filter-chip/filter-chip.ts';
import { inGroups, NearScreen } from '../../../widgets/long-list/near-screen.ts';

/** The club's sessions, to be searched, narrowed and opened. */
@Component({
  selector: 'club-session-screen',
  imports: [EmptyList, Field, FilterChip, NearScreen],
  templateUrl: './session-screen.html',
  styleUrl: './session-screen.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SessionScreen {
  protected readonly catalogue = inject(SessionCatalogue);
  private readonly navigation = inject(Navigation);
  private readonly user = inject(SignedInMember).user;
  protected readonly currency = inject(ClubCurrency).current;

  protected readonly venues = computed(() => [
    { value: '', label: 'All' },
    ...this.catalogue.venues().map(({ $key, ClubName }) => ({ value: $key, label: ClubName })),
  ]);
  protected readonly venueName = computed(() => {
    const chosen = this.catalogue.clubKey();
    return chosen && this.venues().find(({ value }) => value === chosen)?.label;
  });
  protected readonly activities = computed(() =>
    this.catalogue.activities().map(({ key, name }) => ({ value: key, label: name })),
  );
  protected readonly activityName = computed(
    () => this.activities().find(({ value }) => value === this.catalogue.activityKey())?.label,
  );
  protected readonly coaches = computed(() => [
    { value: '', label: 'All Coach' },
    ...this.catalogue.coaches().map(({ CoachKey, FirstName, LastName }) => ({
      value: CoachKey,
      label: `${FirstName} ${LastName}`,
    })),
  ]);
  protected readonly coachName = computed(
    () => this.coaches().find(({ value }) => value === this.catalogue.coachKey())?.label,
  );

  /** Another choice begins a new search. */
  protected readonly searched = linkedSignal({
    source: () => [
      this.catalogue.clubKey(),
      this.catalogue.activityKey(),
      this.catalogue.coachKey(),
    ],
    computation: () => '',
  });

  protected readonly rows = computed(() => {
    const payer = { IsEnable: this.user()?.IsEnable === true };
    return this.catalogue.shown().map((session) => ({
      session,
      days: session.Days.replaceAll(',', ' '),
      group: [session.sessionActivityCategoryName, session.SessionActivitySubcategoryName]
        .filter(Boolean)
        .join(' / '),
      price: listedPrice(session, payer),
    }));
  });

  protected readonly groups = computed(() => inGroups(this.rows()));

  protected search(text: string): void {
    this.searched.set(text);
    this.catalogue.search(text);
  }

  protected openSession(session: ListedSession): void {
    const page = paymentKind(session) === 'weekly' ? 'WeeklysesdetailsPage' : 'EnroleInSession';
    void this.navigation.main.push(page, {
      SessionDetails: structuredClone(session),
      CoachDetails: this.catalogue.activityCoachOf(session),
      ClubDetails: this.catalogue.venueOf(session),
    });
  }

  protected openCoach(session: ListedSession): void {
    const coachInformation = this.catalogue.coachOf(session);
    void this.navigation.main.push('CoachDetails', { coachInformation });
  }
}
