/*
 * Shows a club's description and contact details from a live database record, along with the
 * platform's company details. Paragraphs, website text and address are derived from the club's
 * record and change with it. Taps on the contact details start a call or open a web page, and the
 * terms open after the page has gone back.
 */
import { Component, computed, inject } from '@angular/core';
import { corporateAddress, websiteText } from '../../../club/parent-club/contact-texts.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { Platform } from '../../../club/platform/platform-record.ts';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asRecords, asText } from '../../../services/cloud/parse-record.ts';
import { injectGoBack } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { Telephone } from '../../../services/telephone/telephone.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';

/** The club's description and contact details. */
@Component({
  selector: 'club-about-us',
  imports: [Icon, ListStatus, PageHeader, Picture],
  templateUrl: './about-us.html',
  styleUrl: './about-us.css',
})
export class AboutUs {
  private readonly browser = inject(InAppBrowser);
  private readonly firebase = inject(FirebaseService);
  private readonly overlays = inject(Overlays);
  /**
   * Read once, so a page that is already open doesn't follow a later change of club.
   */
  private readonly parentClubKey = inject(SharedServices).getParentclubKey();
  private readonly platform = inject(Platform);
  private readonly telephone = inject(Telephone);
  private readonly goBack = injectGoBack();

  protected readonly club = liveRead(() =>
    this.firebase.live<ParentClub>(parentClubPath(this.parentClubKey)),
  );
  protected readonly company = liveRead(() => this.platform.company());
  /**
   * Each record becomes one paragraph, in the order of the object's keys: `a` with "We play." and
   * `b` with "You too?" give two paragraphs.
   */
  protected readonly paragraphs = computed(() =>
    Object.values(asRecords<{ AboutUsLine?: string }>(this.club()?.AboutUs)).map(
      ({ AboutUsLine }) => asText(AboutUsLine),
    ),
  );
  /**
   * The live read has no value until the record arrives, so the texts are derived from an empty
   * record until then.
   */
  protected readonly website = computed(() => websiteText(this.club() ?? {}));
  protected readonly address = computed(() => corporateAddress(this.club() ?? {}));
  /**
   * Relies on the day's text starting with a four-digit year, and is set once when the page is
   * created.
   */
  protected readonly currentYear = today().slice(0, 4);

  protected callToMember(telephoneNumber: string): void {
    this.telephone.call(`${telephoneNumber}`, "Your device can't make calls.");
  }

  protected openWebsite(): void {
    // Opens the address as stored, as the shortened `website` text is only for display.
    this.browser.open(this.club()?.Website ?? '');
  }

  /** Goes back before it opens the terms. */
  protected async gotoTermsAndCondition(): Promise<void> {
    // Taken before going back, so the address no longer depends on the page's live read. Without
    // one the method stops here and the page stays open.
    const address = this.club()?.TermUrl;
    if (!address)
      return this.overlays.toast("The club hasn't added its terms yet.", { kind: 'info' });
    await this.goBack();
    this.browser.open(address, 'Terms and conditions');
  }
}
