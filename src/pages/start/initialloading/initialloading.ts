import { Component, computed, effect, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { concatMap, delay, filter, pairwise, retry, timer } from 'rxjs';
import { AccountUpdates } from '../../../club/member/account/account-updates.ts';
import { SignOut } from '../../../club/member/account/sign-out.ts';
import { personPath } from '../../../club/member/person-record.ts';
import { SignedInMember, type SignedInPerson } from '../../../club/member/signed-in-member.ts';
import { ClubMenu } from '../../../club/menu/club-menu.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { CommonService } from '../../../services/common-service.ts';
import { DeepLink } from '../../../services/navigation/deep-link.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { PageStackView } from '../../../widgets/page-stack/page-stack-view.ts';

/** Milliseconds between attempts to read the menu. The member can't retry that with a tap. */
const RETRY_DELAY = 3000;

/**
 * The start page opens the tab bar or the sign-in page. `Navigation.reset` opens a new start page,
 * which loads the club's menu and the member again.
 */
@Component({
  selector: 'club-initialloading',
  imports: [PageStackView],
  templateUrl: './initialloading.html',
  styleUrl: './initialloading.css',
})
export class InitialloadingPage {
  private readonly accountUpdates = inject(AccountUpdates);
  private readonly parentClubKey = inject(SharedServices).getParentClubID();
  private readonly menu = inject(ClubMenu);
  private readonly member = inject(SignedInMember);
  private readonly common = inject(CommonService);
  private readonly link = inject(DeepLink);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly signOut = inject(SignOut);
  private readonly pages = viewChild.required(PageStackView);

  protected readonly first = signal<string | undefined>(undefined);
  /** Where the member's record is. The club can move it, for example from the camps to a venue. */
  private readonly recordPath = computed(() => {
    const person = this.member.person();
    return person && personPath(person);
  });
  private readonly account = liveRead(() => this.recordPath() && this.accountUpdates.follow());

  constructor() {
    effect(() => {
      if (this.account() === 'deleted') void this.leaveAccount();
    });
    toObservable(this.recordPath)
      .pipe(
        pairwise(),
        filter(([before, now]) => before !== undefined && now !== undefined),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.navigation.reset({ evenIfLeft: true }));
    this.member.changedInOtherTab
      .pipe(
        filter(() => this.first() !== undefined),
        concatMap(() => this.followOtherTab()),
        takeUntilDestroyed(),
      )
      .subscribe();
    this.getTabConfigAndInitialize();
    inject(ClubCurrency)
      .saveToPhone(this.parentClubKey)
      .pipe(retryOnRevisit(), takeUntilDestroyed())
      .subscribe();
  }

  private getTabConfigAndInitialize(): void {
    this.menu
      .keepCurrent(this.parentClubKey)
      .pipe(
        concatMap(() => this.chooseFirstPage()),
        // A slow phone should show the first page before it registers for push notifications.
        delay(2000),
        retry({ delay: retryLater }),
        takeUntilDestroyed(),
      )
      .subscribe((member) => {
        if (member) this.common.saveDeviceDetsforNotify(member.memberKey);
      });
  }

  /** Returns the signed-in member, if there is one. */
  private async chooseFirstPage(): Promise<SignedInPerson | undefined> {
    const signedIn = await this.member.restore();
    const chosen = signedIn ? 'TabsPage' : 'login';
    if (!this.first()) {
      this.first.set(this.link.take(signedIn) ?? chosen);
    } else if (signedIn && this.first() !== chosen) {
      // The menu or the sign-in has changed while the app was open. Only replace the sign-in page,
      // so that members can finish what they are doing.
      if (await this.pages().stack.isShowing('login')) this.first.set(chosen);
    }
    return this.member.person();
  }

  /** Browser tabs share their sign-in, so none may show a family's data after a sign-out. */
  private async followOtherTab(): Promise<void> {
    const wasSignedIn = this.member.person() !== undefined;
    const member = await this.chooseFirstPage();
    if (wasSignedIn && !member) await this.navigation.reset({ evenIfLeft: true });
  }

  private async leaveAccount(): Promise<void> {
    await this.signOut.signOut();
    const text = "You've been signed out, because your account has been deleted or moved.";
    this.overlays.toast(text, { kind: 'info', duration: 6000 });
    await this.navigation.reset({ evenIfLeft: true });
  }
}

function retryLater(error: unknown) {
  console.error("Couldn't load the club's menu", error);
  return timer(RETRY_DELAY);
}
