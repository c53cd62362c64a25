/*
 * Requests a login for the child in `memberObj` as soon as the page opens, and keeps the resulting
 * user id in one signal. Copying the id and sharing it on WhatsApp both read that signal, so until
 * it is filled they show an error toast instead of acting. The invitation that is shared also
 * depends on the club's company record, which is read live. `selectedChild` and `familyMember`
 * play no part in creating the login and are just handed on to the settings page.
 */
import { Component, computed, DestroyRef, inject, input, type OnInit, signal } from '@angular/core';
import { clubSettings } from 'club-settings';
import { NewKidsLogin } from '../../../club/kids-app/new-kids-login.ts';
import { invitation, welcomeTexts } from '../../../club/kids-app/welcome-texts.ts';
import type { Household, HouseholdChild } from '../../../club/member/household.ts';
import { Platform } from '../../../club/platform/platform-record.ts';
import { AppStore } from '../../../phone/app-store.ts';
import { PhoneClipboard } from '../../../phone/clipboard.ts';
import { SocialShare } from '../../../phone/social-share.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Welcomes a new child to the kids' app and shows the user id for signing in there. */
@Component({
  selector: 'club-family-creation-success',
  imports: [Icon, PageHeader],
  templateUrl: './family-creation-success.html',
  styleUrl: './family-creation-success.css',
})
export class FamilyCreationSuccess implements OnInit {
  /** The new child; `newaddedmemberkey` is the key of the child's record. */
  readonly memberObj = input<HouseholdChild & { readonly newaddedmemberkey?: string }>();
  readonly selectedChild = input<HouseholdChild>();
  readonly familyMember = input<Household>();

  private readonly clipboard = inject(PhoneClipboard);
  private readonly logins = inject(NewKidsLogin);
  protected readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly page = inject(DestroyRef);
  private readonly platform = inject(Platform);
  private readonly sharing = inject(SocialShare);
  private readonly stores = inject(AppStore);

  private readonly company = liveRead(() => this.platform.company());
  /**
   * `?.` lets the texts be worked out before the company record is there. They are worked out
   * again when it arrives.
   */
  protected readonly texts = computed(() => welcomeTexts(this.company()?.QVPlusRegistration));
  /**
   * Has no value until `getUserId` gets its answer. If that answer is missing or empty, copying
   * and sharing keep showing "Retrieving Userid".
   */
  protected readonly userId = signal<string | undefined>(undefined);
  /**
   * Used as the key into `clubSettings.kidsAppStores`. Any platform other than 'android' gets
   * 'appstore'.
   */
  protected readonly store =
    inject(SharedServices).getPlatform() === 'android' ? 'playstore' : 'appstore';

  /**
   * Inputs aren't set yet while the class is being constructed, so `memberObj` is first read here.
   */
  ngOnInit(): void {
    void this.getUserId();
  }

  private async getUserId(): Promise<void> {
    const { newaddedmemberkey, ParentKey, ClubKey, ParentClubKey } = this.memberObj() ?? {};
    // Without the key there is no record to create a login for. The method ends without a toast,
    // and `userId` stays undefined.
    if (!newaddedmemberkey) return;
    const userId = await this.logins.createLogin({
      memberKey: newaddedmemberkey,
      parentKey: ParentKey ?? '',
      clubKey: ClubKey ?? '',
      parentClubKey: ParentClubKey ?? '',
    });
    this.userId.set(userId);
    // The parent may have left the page while the login was being created, and the toast would
    // then appear over another page.
    if (!userId && !this.page.destroyed) this.showError('Something went wrong...', 3000);
  }

  protected async copyToClipboard(): Promise<void> {
    const userId = this.userId();
    if (!userId) this.showError('Retrieving Userid', 2500);
    else if (await this.clipboard.copy(userId)) {
      this.overlays.toast('UserID copied', { duration: 2000 });
    } else this.showError("Can't copy", 2500);
  }

  protected async sendtowhatsapp(): Promise<void> {
    const userId = this.userId();
    if (!userId) return this.showError('Retrieving Userid', 2500);
    const message = invitation(userId, this.texts(), clubSettings.kidsAppStores);
    const outcome = await this.sharing.share('WhatsApp', { message });
    // Any outcome other than 'failed' passes without a message.
    if (outcome === 'failed') this.showError("Can't share", 2500);
  }

  protected gotoappstore(): void {
    this.stores.openPage(clubSettings.kidsAppStores[this.store]);
  }

  protected gotoQvKidsSetting(): void {
    void this.navigation.push('QvkidssettingsPage', {
      selectedChild: this.selectedChild(),
      familyMember: this.familyMember(),
    });
  }

  private showError(message: string, duration: number): void {
    this.overlays.toast(message, { kind: 'error', duration });
  }
}
