/*
 * Describes a membership type, under the name of the venue that sells it. The venue is read live
 * from the keys passed to the page or from the signed-in member, and the description's keyed
 * records become a list of sections for the template.
 */
import { Component, computed, inject, input } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import type { VenueKeys } from '../../../club/membership/membership-record.ts';
import type {
  DescriptionSection,
  MembershipSetupEntry,
} from '../../../club/membership/membership-setup.ts';
import { Venues } from '../../../club/venue/venue.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The venue's description of a membership type. */
@Component({
  selector: 'club-membership-description',
  imports: [Icon, ListStatus, PageHeader],
  templateUrl: './membership-description.html',
  styleUrl: './membership-description.css',
})
export class MembershipDescriptionPage {
  readonly membershipSetup = input<MembershipSetupEntry>();
  /** The venue that sells it. By default, the signed-in member's. */
  readonly venueKeys = input<VenueKeys>();

  /**
   * Keeps the signal itself rather than its current value, so the venue is read again if the
   * member changes.
   */
  private readonly member = inject(SignedInMember).person;
  private readonly venues = inject(Venues);

  protected readonly venue = liveRead(() => {
    // The two sources are never mixed: if `venueKeys` is given without a `clubKey`, the member's
    // venue isn't used instead. An empty `clubKey` means that no venue is read.
    const { parentClubKey = '', clubKey = '' } = this.venueKeys() ?? this.member() ?? {};
    return clubKey && this.venues.one(parentClubKey, clubKey);
  });
  /**
   * The record's key is kept beside its fields to identify the section. The fields are spread
   * last, so a field called `key` would replace it.
   */
  protected readonly sections = computed(() =>
    Object.entries(asRecords<DescriptionSection>(this.membershipSetup()?.Description)).map(
      ([key, section]) => ({ key, ...section }),
    ),
  );
}
