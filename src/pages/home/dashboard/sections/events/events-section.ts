/*
 * Derives the events to show from the bookings in the shared lower-section records and the day
 * that `HomeRecords` gives. The template reads the result, and a tap on an event hands that same
 * booked event on to its details page.
 */
import { Component, computed, inject } from '@angular/core';
import { type BookedEvent, upcomingEvents } from '../../../../../club/event/event-bookings.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { rangeText } from '../../../../../services/texts/joined-texts.ts';
import { Amount } from '../../../../../widgets/amount/amount.ts';
import { Icon } from '../../../../../widgets/icon/icon.ts';
import { Picture } from '../../../../../widgets/picture/picture.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';
import { LowerSectionRecords } from '../../lower-section-records.ts';

/** The events that the member has tickets for. */
@Component({
  selector: 'club-events-section',
  imports: [Amount, HomeSection, Icon, Picture],
  templateUrl: './events-section.html',
  styleUrl: './events-section.css',
})
export class EventsSection {
  private readonly records = inject(HomeRecords);
  private readonly navigation = inject(Navigation);

  private readonly bookings = inject(LowerSectionRecords).bookings;
  /**
   * Undefined means that the bookings have no value yet. It is passed on as it is, because an
   * empty list would say that the member has no events.
   */
  protected readonly events = computed(() => {
    const bookings = this.bookings();
    return bookings === undefined ? undefined : upcomingEvents(bookings, this.records.today());
  });

  /**
   * Held in a field so that the template can call the imported function.
   */
  protected readonly rangeText = rangeText;

  protected gotoEventDets(event: BookedEvent): void {
    void this.navigation.pushOverTabs('EventmemberdetsPage', { eventdets: event });
  }
}
