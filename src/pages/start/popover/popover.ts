/*
 * Closes the popover and acts on the chosen row: it either pushes a page on the root stack, or
 * signs the member out and opens a new start page. The rows for pages come from a constant list,
 * and the person comes from the signal of `SignedInMember`.
 */
import { Component, inject } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { SignOut } from '../../../club/member/account/sign-out.ts';
import { injectCloseOverlay, Navigation } from '../../../services/navigation/navigation.ts';
import type { PageName } from '../../../services/navigation/pages.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** The menu of the overflow button. Its pages open on the root stack, so they cover the tabs. */
@Component({
  selector: 'club-popover',
  imports: [Icon],
  templateUrl: './popover.html',
  styleUrl: './popover.css',
})
export class PopoverPage {
  private readonly navigation = inject(Navigation);
  private readonly close = injectCloseOverlay();
  private readonly signOut = inject(SignOut);
  protected readonly person = inject(SignedInMember).person;

  protected readonly entries = [
    { title: 'Family', icon: 'people', page: 'FamilyMember' },
    { title: 'My Activity', icon: 'activity', page: 'FamilyMember' },
    { title: 'FAQ', icon: 'help', page: 'HelpSupportPage' },
    { title: 'About Us', icon: 'information', page: 'AboutUs' },
  ] as const;

  protected async open(page: PageName): Promise<void> {
    await this.close();
    await this.navigation.root.push(page);
  }

  /**
   * The sign-out comes first, so that the new start page finds no member to restore. If it fails,
   * the popover stays open and nothing is reset.
   */
  protected async logOut(): Promise<void> {
    await this.signOut.signOut();
    await this.close();
    await this.navigation.reset({ evenIfLeft: true });
  }
}
