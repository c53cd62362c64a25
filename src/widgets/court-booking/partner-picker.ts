import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { BookingPartners } from '../../club/court/booking/booking-partners.ts';
import { fullName } from '../../club/member/full-name.ts';
import type { Person } from '../../club/member/person-record.ts';
import type { Listed } from '../../services/cloud/database-door.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { ActionSheet, type SheetAction } from '../action-sheet/action-sheet.ts';
import { EmptyList } from '../empty-list/empty-list.ts';
import { Icon } from '../icon/icon.ts';
import { Portrait } from '../portrait/portrait.ts';

/** Who takes part in a booking, and a search for others. It works on the page's `BookingPartners`. */
@Component({
  selector: 'club-partner-picker',
  imports: [ActionSheet, EmptyList, Icon, Portrait],
  templateUrl: './partner-picker.html',
  styleUrl: './partner-picker.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PartnerPicker {
  protected readonly partners = inject(BookingPartners);
  private readonly overlays = inject(Overlays);
  private readonly sheet = viewChild.required<ActionSheet<'delete' | 'cancel'>>(ActionSheet);

  protected readonly fullName = fullName;
  protected readonly typed = signal('');
  /** Whether the people show that were found. */
  readonly isSearching = signal(false);
  protected readonly found = computed(() =>
    this.isSearching() ? this.partners.found(this.typed()) : [],
  );

  protected readonly hasNone = computed(
    () => this.isSearching() && !!this.partners.club() && !this.found().length,
  );

  protected readonly tapped = signal<Listed<Person> | undefined>(undefined);
  protected readonly actions: readonly SheetAction<'delete' | 'cancel'>[] = [
    { name: 'delete', text: 'Delete Partner', icon: 'bin' },
    { name: 'cancel', text: 'Cancel', icon: 'close' },
  ];

  protected look(text: string): void {
    this.partners.lookForCompany();
    this.typed.set(text);
    this.isSearching.set(true);
  }

  protected choose(person: Listed<Person>): void {
    this.partners.toggle(person);
    this.isSearching.set(false);
  }

  protected offerRemoval(partner: Listed<Person>): void {
    this.tapped.set(partner);
    this.sheet().open();
  }

  protected async act(action: 'delete' | 'cancel'): Promise<void> {
    const partner = this.tapped();
    if (action === 'cancel' || !partner) return;
    const isSure = await this.overlays.confirm('Delete Partner', 'Are you sure?', {
      removes: true,
    });
    if (isSure && this.partners.isChosen(partner)) this.partners.toggle(partner);
  }
}
