import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { startWith, switchMap } from 'rxjs';
import type { Household } from '../../../club/member/household.ts';
import { firstHolder, isUnpaid } from '../../../club/membership/current-memberships.ts';
import {
  membersOf,
  type MemberWithMembership,
} from '../../../club/membership/member-with-membership.ts';
import { paymentOptionText } from '../../../club/membership/membership-record.ts';
import { Memberships } from '../../../club/membership/memberships.ts';
import { CardOnFile } from '../../../club/membership/payment/card-on-file.ts';
import { ParentClubInfo } from '../../../club/parent-club/parent-club-info.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { injectPageRevisits } from '../../../services/navigation/page-visits.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageDialog } from '../../../widgets/page-dialog/page-dialog.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The family's memberships. Members choose and pay for them from here. */
@Component({
  selector: 'club-membership-page',
  imports: [Amount, Avatar, Icon, ListStatus, PageDialog, PageHeader],
  templateUrl: './membership-page.html',
})
export class MembershipPage {
  /** A list with only the signed-in member. */
  readonly memberInfo = input<readonly (Household | undefined)[]>();

  private readonly cards = inject(CardOnFile);
  private readonly clubs = inject(ParentClubInfo);
  private readonly memberships = inject(Memberships);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly revisits = injectPageRevisits();

  private readonly self = computed(() => this.memberInfo()?.[0]);
  private readonly family = computed(() => membersOf(this.self()));
  /** Reloaded at each visit, because the pages that open from here change the memberships. */
  protected readonly holders = liveRead(() => {
    const family = this.family();
    return family.length
      ? this.overlays.withLoaderWhileReading('Please wait...', this.memberships.current(family))
      : undefined;
  });
  /** Until the memberships have loaded, members seem to have none and could choose a second one. */
  protected readonly areMembershipsLoaded = computed(() => this.holders.state() === 'loaded');
  protected readonly members = computed(() => this.holders() ?? this.family());
  protected readonly isUnpaid = isUnpaid;
  protected readonly paymentOptionText = paymentOptionText;

  private readonly parentClub = liveRead(() => {
    const { ParentClubKey } = this.self() ?? {};
    return ParentClubKey && this.clubs.liveAndStored(ParentClubKey);
  });
  private readonly missingCard = liveRead(() => {
    const self = this.self();
    return (
      self &&
      this.revisits.pipe(
        startWith(undefined),
        switchMap(() => this.cards.findAccountToSaveCard(self)),
      )
    );
  });
  /** Set while the page asks for a card. Closing the dialog clears it until the next visit. */
  protected readonly cardToKeep = linkedSignal(() => this.missingCard());

  /** A shared membership shows its price only once. The other rows say who it's shared with. */
  protected sharedWith(member: MemberWithMembership): MemberWithMembership | undefined {
    const first = firstHolder(member, this.members());
    return first === member ? undefined : first;
  }

  protected selectMember(SelectedMember: MemberWithMembership): void {
    void this.navigation.push('MembershipdetailsPage', {
      SelectedMember,
      memberInfo: this.memberInfo(),
      AllMember: this.members(),
    });
  }

  protected addCard(): void {
    void this.navigation.push('AddcardmembershipPage', {
      ...this.cardToKeep(),
      parentClubInfo: this.parentClub(),
    });
  }
}
