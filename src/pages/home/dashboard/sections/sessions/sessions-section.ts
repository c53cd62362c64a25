import { Component, computed, inject } from '@angular/core';
import { placeToPay } from '../../../../../club/enrolment/checkout/place-to-pay.ts';
import { enrolmentRows } from '../../../../../club/enrolment/enrolment-rows.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { ListStatus } from '../../../../../widgets/list-status/list-status.ts';
import { FamilySection } from '../../family-section.ts';
import { HomeRecords } from '../../home-records.ts';
import { SectionReveal } from '../../section-reveal.ts';
import { type SessionCardData, sessionCards } from './session-cards.ts';

/** Enough to fill a large screen. */
const FIRST_CARDS = 12;

/** What members can book depends on how they have joined. */
const offers = {
  member: {
    heading: 'My Sessions',
    none: 'No current sessions',
    find: 'Find a session',
    page: 'SessionList',
  },
  'school member': {
    heading: 'School Sessions',
    none: 'No current sessions',
    find: 'Find a session',
    page: 'School',
  },
  'holiday-camp member': {
    heading: 'Holiday Camp',
    none: 'No camps booked',
    find: 'Find a camp',
    page: 'HolidayCampList',
  },
} as const;

/**
 * The sessions that the family takes part in or still has to pay for. If the family has no places
 * at all, it helps to find one.
 */
@Component({
  selector: 'club-sessions-section',
  imports: [FamilySection, ListStatus],
  template: `
    <club-family-section
      [heading]="places()?.length ? 'My Sessions' : offer.heading"
      [places]="places()"
      [cards]="cards()"
      [showsWhenEmpty]="!records.schoolPlaces()?.length && !records.campPlaces()?.length"
      (opened)="open($event)"
    >
      <club-list-status [of]="records.family" [rows]="cards()" [heading]="offer.none">
        <button type="button" class="link" (click)="showOffer()">{{ offer.find }}</button>
      </club-list-status>
    </club-family-section>
  `,
})
export class SessionsSection {
  protected readonly records = inject(HomeRecords);
  private readonly reveal = inject(SectionReveal);
  private readonly navigation = inject(Navigation);

  protected readonly offer = offers[this.records.member?.kind ?? 'member'];
  protected readonly places = computed(() => {
    const family = this.records.family();
    return family && enrolmentRows(family, this.records.venues() ?? [], this.records.today());
  });
  private readonly allCards = computed(() => sessionCards(this.places() ?? []));
  /**
   * Renders the first cards before the others, so that a large family doesn't wait for all of them.
   */
  protected readonly cards = computed(() =>
    this.reveal.firstSectionsShown() ? this.allCards() : this.allCards().slice(0, FIRST_CARDS),
  );

  protected showOffer(): void {
    void this.navigation.openTab(this.offer.page);
  }

  protected open({ place, date }: SessionCardData): void {
    const { member } = this.records;
    const details = member && placeToPay(place, date, this.places() ?? [], member);
    if (details) void this.navigation.pushOverTabs('SessionDetialsDashboard', { ...details });
  }
}
