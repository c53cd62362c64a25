/*
 * Lets the user choose an activity and one of its venues, and reads the fees for that pair. The
 * club's activities and venues are read live; the two lists are computed from them, each choice
 * starts with the first entry of its list, and the two keys together start the read of the fees.
 * Data therefore flows one way, from activity to club to table.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { activityChoices, venueChoices } from '../../../club/fees/fee-choices.ts';
import { FeeTables } from '../../../club/fees/fee-tables.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { Venues } from '../../../club/venue/venue.ts';
import { combinedState, derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Select } from '../../../widgets/select/select.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** What an activity costs at one of the venues. */
@Component({
  selector: 'club-activity-fees',
  imports: [ListStatus, PageHeader, Select, ShortcutBar],
  templateUrl: './activity-fees.html',
  styleUrl: './activity-fees.css',
})
export class ActivityFees {
  private readonly allVenues = inject(Venues);
  private readonly member = inject(SignedInMember).person();
  private readonly tables = inject(FeeTables);

  private readonly offered = liveRead(
    () => this.member && this.tables.activities(this.member.parentClubKey),
  );
  private readonly venues = liveRead(
    () => this.member && this.allVenues.live(this.member.parentClubKey),
  );

  protected readonly activities = computed(() => activityChoices(this.offered() ?? []));
  /**
   * The user's choice lasts until the list is computed again. Then the first activity is chosen,
   * even if the earlier choice is still in the list.
   */
  protected readonly activityKey = linkedSignal(() => this.activities()[0]?.value ?? '');
  /**
   * Depends on the chosen activity, so another activity gives a new list, and clubKey starts again
   * with its first venue.
   */
  protected readonly clubs = computed(() =>
    venueChoices(this.activityKey(), this.offered() ?? [], this.venues() ?? []),
  );
  protected readonly clubKey = linkedSignal(() => this.clubs()[0]?.value ?? '');

  /**
   * Reads nothing while either choice is empty, for instance when the club has no activities.
   */
  private readonly found = liveRead(() => {
    const [activity, club] = [this.activityKey(), this.clubKey()];
    return activity && club && this.tables.of(activity, club);
  });
  /** Loads or fails together with any of the reads that it needs. */
  protected readonly table = derivedRead(this.found, () =>
    combinedState(this.offered, this.venues, this.found),
  );
}
