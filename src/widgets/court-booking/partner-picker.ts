/*
 * Lets the member search the club for partners, choose them and remove them again. Typing loads
 * the members and opens the results, and a choice toggles the person in the shared
 * `BookingPartners` and closes them. Removal goes through an action sheet and then a confirmation.
 * Both paths end in `toggle`, which also announces the change.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { BookingPartners } from '../../club/court/booking/booking-partners.ts';
import { fullName } from '../../club/member/full-name.ts';
import type { Person } from '../../club/member/person-record.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { addBackStep } from '../../services/navigation/back-steps.ts';
import { announce } from '../../services/overlays/announcer.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { ignoreDoubleTap } from '../../services/taps/double-tap.ts';
import { ActionSheet, type SheetAction } from '../action-sheet/action-sheet.ts';
import { Avatar } from '../avatar/avatar.ts';
import { Icon } from '../icon/icon.ts';
import { ListStatus } from '../list-status/list-status.ts';

/** Shows who takes part in a booking, and adds others to the page's `BookingPartners`. */
@Component({
  selector: 'club-partner-picker',
  imports: [ActionSheet, Avatar, Icon, ListStatus],
  templateUrl: './partner-picker.html',
  styleUrl: './partner-picker.css',
})
export class PartnerPicker {
  protected readonly partners = inject(BookingPartners);
  private readonly overlays = inject(Overlays);
  private readonly sheet = viewChild.required<ActionSheet<'delete' | 'cancel'>>(ActionSheet);

  protected readonly fullName = fullName;
  protected readonly typed = signal('');
  /** Whether the search results show. */
  readonly isSearching = signal(false);
  /**
   * Empty while the search is closed, so the text left in `typed` doesn't bring old results back.
   */
  protected readonly found = computed(() =>
    this.isSearching() ? this.partners.search(this.typed()) : [],
  );

  /**
   * Needs the list of adults to be there, so that "nobody found" doesn't show while it loads. An
   * empty list is truthy and does count as loaded.
   */
  protected readonly hasNone = computed(
    () => this.isSearching() && !!this.partners.clubAdults() && !this.found().length,
  );

  /**
   * The partner whose action sheet was opened last. The sheet only reports an action, so `act`
   * looks here to learn whom it concerns.
   */
  protected readonly tapped = signal<WithKey<Person> | undefined>(undefined);
  protected readonly actions: readonly SheetAction<'delete' | 'cancel'>[] = [
    { name: 'delete', text: 'Delete Partner', icon: 'bin' },
    { name: 'cancel', text: 'Cancel', icon: 'close' },
  ];

  constructor() {
    // While results show, going back closes them instead of leaving the page.
    addBackStep(this.isSearching, () => this.isSearching.set(false));
  }

  /**
   * Runs for each new search text. The members are requested here rather than at the start, so a
   * page where nobody searches doesn't ask for them.
   */
  protected searchFor(text: string): void {
    this.partners.loadClubMembers();
    this.typed.set(text);
    this.isSearching.set(true);
  }

  /**
   * Choosing somebody who already takes part removes them, because this toggles too.
   */
  protected choose(person: WithKey<Person>): void {
    this.toggle(person);
    this.isSearching.set(false);
    // The rest of the page moves up, with the switch that adds guests.
    ignoreDoubleTap();
  }

  protected offerRemoval(partner: WithKey<Person>): void {
    this.tapped.set(partner);
    this.sheet().open();
  }

  protected async act(action: 'delete' | 'cancel'): Promise<void> {
    const partner = this.tapped();
    if (action === 'cancel' || !partner) return;
    const isSure = await this.overlays.confirm('Delete Partner', 'Are you sure?', {
      removes: true,
    });
    // Checks again after the wait. If the partner was removed while the question was open,
    // toggling would add them back.
    if (isSure && this.partners.isChosen(partner)) this.toggle(partner);
  }

  private toggle(person: WithKey<Person>): void {
    this.partners.toggle(person);
    // Asks after the toggle, so the answer is the new state: chosen now means the person was just
    // added.
    announce(`${fullName(person)} ${this.partners.isChosen(person) ? 'added' : 'removed'}`);
  }
}
