/*
 * Reads the caption and the upcoming events of the signed-in member's club, and picks the featured
 * event out of the same list. The featured event therefore appears twice on the page, once on its
 * own and once among the others. Without a signed-in member neither read asks for anything. A tap
 * passes the whole listed event to the page with its details, which needs no second request for
 * the list.
 */
import { Component, computed, inject, input } from '@angular/core';
import { ClubEvents } from '../../../club/event/club-events.ts';
import { eventDays, featuredEvent, type ListedEvent } from '../../../club/event/listed-event.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';

/** The club's events: the featured one first, then all of them. */
@Component({
  selector: 'club-event-details',
  imports: [Icon, ListStatus, PageHeader, Picture],
  templateUrl: './event-details.html',
  styleUrl: './event-details.css',
})
export class EventDetailsPage {
  /** The stack that contains the tab bar. Undefined if a menu has opened the page. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly allEvents = inject(ClubEvents);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);

  protected readonly caption = liveRead(
    () => this.member && this.allEvents.caption(this.member.parentClubKey),
  );
  protected readonly events = liveRead(
    () => this.member && this.allEvents.upcoming(this.member.parentClubKey),
  );
  /**
   * An empty list stands in until the events have loaded, so featuredEvent doesn't have to handle
   * undefined.
   */
  protected readonly featured = computed(() => featuredEvent(this.events() ?? []));

  protected readonly daysOf = eventDays;

  protected gotoDets(event: ListedEvent): void {
    // The outer stack is preferred if the page sits inside a tab. If it was opened from a menu,
    // there is no such stack and the app's own navigation is used.
    void (this.rootNavCtrl() ?? this.navigation).push('EventfulldetsPage', { eventdets: event });
  }
}
