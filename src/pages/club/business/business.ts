/*
 * Shows the businesses of the signed-in member's parent club as a partner list. The member signal
 * leads to a `parentClubKey`, which selects the live read that the list renders.
 */
import { Component, inject } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { Partners } from '../../../club/partner/partners.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PartnerList } from '../../../widgets/partner-list/partner-list.ts';

/** Local businesses that may interest members. */
@Component({
  selector: 'club-business',
  imports: [PageHeader, PartnerList],
  template: `
    <club-page-header heading="Businesses" bell="never" />
    <club-partner-list [of]="businesses" />
  `,
})
export class BusinessPage {
  private readonly member = inject(SignedInMember).person;
  private readonly all = inject(Partners);

  /**
   * The member is read inside the function, so another member leads to a new read. While there is
   * no member, nothing is asked for.
   */
  protected readonly businesses = liveRead(() => {
    const member = this.member();
    return member && this.all.businesses(member.parentClubKey);
  });
}
