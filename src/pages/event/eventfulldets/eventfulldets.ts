/*
 * Prepares what the page of one event shows. A live read fetches the location of the event, which
 * is then merged into it. The address, the town, the map and the tickets page use the merged
 * event, while the times, policies, links and the end of booking need just the event that was
 * passed in. The current time is an input of the calculation too, so booking closes while the page
 * stays open. The page can also be opened without an event.
 */
import { Component, computed, inject, input } from '@angular/core';
import { isBookingOver } from '../../../club/event/booking-window.ts';
import { eventPolicies, eventWithDetails } from '../../../club/event/event-details.ts';
import { EventLocations } from '../../../club/event/event-locations.ts';
import { eventDays, type ListedEvent } from '../../../club/event/listed-event.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { mapPosition } from '../../../club/venue/geocoder.ts';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { injectNow } from '../../../services/calendar/current-time.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { rangeText } from '../../../services/texts/joined-texts.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { LocationCard } from '../../../widgets/map/location-card.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';
import { ReadMore } from '../../../widgets/read-more/read-more.ts';
import { EventDocuments } from './event-documents.ts';

/** The details of an event, with a button that opens its tickets. */
@Component({
  selector: 'club-eventfulldets',
  imports: [Amount, EventDocuments, Icon, ListStatus, LocationCard, PageHeader, Picture, ReadMore],
  templateUrl: './eventfulldets.html',
  styleUrl: './eventfulldets.css',
})
export class EventfulldetsPage {
  readonly eventdets = input<ListedEvent>();

  private readonly browser = inject(InAppBrowser);
  private readonly navigation = inject(Navigation);
  private readonly now = injectNow();
  private readonly locations = inject(EventLocations);

  /** School and holiday-camp members don't belong to a venue. */
  protected readonly canBook = inject(SignedInMember).person()?.kind === 'member';

  private readonly location = liveRead(() => {
    const event = this.eventdets();
    return event && this.locations.of(event);
  });
  /**
   * The location is undefined until its read has answered, so the event first appears without the
   * added details and is computed again when they arrive.
   */
  protected readonly event = computed(() => {
    const event = this.eventdets();
    return event && eventWithDetails(event, this.location());
  });

  /**
   * Needs an event, unlike the values around it. A computed value runs when it is first read, so
   * the template may read this one only after it has checked that there is an event.
   */
  protected readonly days = computed(() => eventDays(this.eventdets()!));
  protected readonly times = computed(() =>
    rangeText(this.eventdets()?.StartTime, this.eventdets()?.EndTime, ' - '),
  );
  /**
   * Without a city there is no address at all, even if other parts are known. With City "Reading"
   * and Address2 "Park" the result is "Reading, Park", as missing parts are dropped.
   */
  protected readonly address = computed(() => {
    const { City, Address1, Address2, PostCode } = this.event() ?? {};
    return City && [City, Address1, Address2, PostCode].filter(Boolean).join(', ');
  });
  /**
   * Less strict than the address: either the city or the postcode is enough, and the text is empty
   * if both are missing.
   */
  protected readonly town = computed(() =>
    [this.event()?.City, this.event()?.PostCode].filter(Boolean).join(', '),
  );
  protected readonly position = computed(() => mapPosition(this.event() ?? {}));
  protected readonly policies = computed(() => eventPolicies(this.eventdets() ?? {}));
  /**
   * Reads the time through now(), which is what makes this value change without any change to the
   * event.
   */
  protected readonly isBookingDateExp = computed(() =>
    isBookingOver(this.eventdets() ?? {}, this.now()),
  );
  protected readonly links = computed(() => {
    const event = this.eventdets();
    const all = [
      { name: 'Facebook', icon: 'facebook', isOn: event?.IsFacebookAvail, at: event?.Facebook },
      { name: 'Instagram', icon: 'instagram', isOn: event?.IsInstagramAvail, at: event?.Instagram },
      { name: 'Twitter', icon: 'twitter', isOn: event?.IsTwitterAvail, at: event?.Twitter },
      { name: 'Website', icon: 'website', isOn: event?.IsWebsiteAvail, at: event?.Website },
    ] as const;
    // A link needs its switch to be exactly true, so a switch that is missing or stored as text
    // hides it. The address itself isn't checked here, which is why openPage accepts undefined.
    return all.filter(({ isOn }) => isOn === true);
  });

  protected openPage(address: string | undefined): void {
    this.browser.open(address ?? '');
  }

  protected gotoTickets(): void {
    // Passes on the merged event, so the tickets page gets the details of the location as well.
    void this.navigation.push('TicketselectionPage', { eventinfo: this.event() });
  }
}
