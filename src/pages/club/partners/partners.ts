/*
 * Shows the partners of the signed-in member's parent club. The member's `parentClubKey` selects a
 * live read, and the partner list renders it.
 */
import { Component, inject } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { Partners } from '../../../club/partner/partners.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PartnerList } from '../../../widgets/partner-list/partner-list.ts';

/** The club's partners. */
@Component({
  selector: 'club-partners',
  imports: [PageHeader, PartnerList],
  template: `
    <club-page-header heading="Partners" [menu]="false" />
    <club-partner-list [of]="partners" />
  `,
})
export class PartnersPage {
  /**
   * Keeps the signal, not its value, so that `partners` can follow a change of member.
   */
  private readonly member = inject(SignedInMember).person;
  private readonly all = inject(Partners);

  /**
   * Asks for nothing while there is no member.
   */
  protected readonly partners = liveRead(() => {
    const member = this.member();
    return member && this.all.partners(member.parentClubKey);
  });
}
