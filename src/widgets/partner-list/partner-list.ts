/*
 * Takes a live list of partners from the page and sends taps to the in-app browser. The picture
 * comes from a second live read, which depends on the signed-in member and not on the list.
 */
import { Component, inject, input } from '@angular/core';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import type { Partner } from '../../club/partner/partner.ts';
import { Partners } from '../../club/partner/partners.ts';
import { InAppBrowser } from '../../phone/in-app-browser.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { type LiveRead, liveRead } from '../../services/cloud/live-read.ts';
import { Icon } from '../icon/icon.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { Picture } from '../picture/picture.ts';

/** The content of a page with partners. A tap on a partner opens its website. */
@Component({
  selector: 'club-partner-list',
  imports: [Icon, ListStatus, Picture],
  templateUrl: './partner-list.html',
  styleUrl: './partner-list.css',
})
export class PartnerList {
  /**
   * The value can be undefined as well as an empty list.
   */
  readonly of = input.required<LiveRead<readonly WithKey<Partner>[] | undefined>>();

  private readonly browser = inject(InAppBrowser);
  /**
   * Holds the function and not its result, so `picture` calls it anew whenever its callback runs.
   */
  private readonly member = inject(SignedInMember).person;
  private readonly partners = inject(Partners);

  /**
   * Without a member, the callback ends before it reads `parentClubKey`, so no picture is
   * requested.
   */
  protected readonly picture = liveRead(() => {
    const member = this.member();
    return member && this.partners.picture(member.parentClubKey);
  });

  protected openWebPage(address: string): void {
    this.browser.open(address);
  }
}
