/*
 * Puts together the signed-in member's family from several live reads and passes it on to other
 * pages. The member starts the reads of the person and the wallet; member and person give the
 * household's records, and the children's keys from these start the read of the kids' app user
 * ids, which household then merges in. A tapped child is kept in a signal before the action sheet
 * opens, because the chosen action arrives without the child.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { KidsLogins } from '../../../club/kids-app/kids-logins.ts';
import { AccountDeletion } from '../../../club/member/account/account-deletion.ts';
import { Family } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { type HouseholdChild, householdOf } from '../../../club/member/household.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { Wallets } from '../../../club/wallet/wallets.ts';
import { ageByMonth } from '../../../services/calendar/calendar-day.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { CommonService } from '../../../services/common-service.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { ActionSheet } from '../../../widgets/action-sheet/action-sheet.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PersonCard } from '../../../widgets/person-card/person-card.ts';

/** The signed-in member's family, with links to their memberships, notes, payments and wallet. */
@Component({
  selector: 'club-family-member',
  imports: [ActionSheet, Icon, ListStatus, PageHeader, PersonCard],
  templateUrl: './family-member.html',
  styleUrl: './family-member.css',
})
export class FamilyMember {
  private readonly common = inject(CommonService);
  private readonly deletion = inject(AccountDeletion);
  private readonly family = inject(Family);
  private readonly logins = inject(KidsLogins);
  /**
   * Kept uncalled, so that the reads and computed values below call it themselves and can follow a
   * change of the signed-in person.
   */
  private readonly member = inject(SignedInMember).person;
  protected readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly wallets = inject(Wallets);
  private readonly sheet = viewChild(ActionSheet);

  protected readonly person = liveRead(() => {
    const member = this.member();
    return member && this.family.person(member);
  });
  private readonly wallet = liveRead(() => {
    const member = this.member();
    return member && this.wallets.setup(member);
  });
  /**
   * False while the setup is loading, and for any value other than true itself.
   */
  protected readonly hasWallet = computed(() => this.wallet()?.IsEnable === true);

  /**
   * Undefined until both the member and their record are there, which also keeps household
   * undefined.
   */
  private readonly records = computed(() => {
    const [member, person] = [this.member(), this.person()];
    return member && person ? householdOf(member.memberKey, person) : undefined;
  });
  /** A string compares by value, so other changes in the family's records don't reload the ids. */
  private readonly childKeys = computed(() =>
    (this.records()?.ChildMember ?? []).map(({ Key }) => Key).join(),
  );
  /**
   * Two children give 'leo,mia', which is split into their keys again here. Without children the
   * text is empty and nothing is requested.
   */
  private readonly userIds = liveRead(() => {
    const keys = this.childKeys();
    return keys && this.logins.userIds(keys.split(','));
  });
  /**
   * Doesn't wait for the user ids: until they arrive, and for a child who has none, the child
   * simply has no userId. Spreading undefined adds no property.
   */
  protected readonly household = computed(() => {
    const [records, userIds] = [this.records(), this.userIds() ?? {}];
    const ChildMember = records?.ChildMember.map((child) => ({
      ...child,
      ...(userIds[child.Key] && ({ userId: userIds[child.Key] } satisfies Partial<HouseholdChild>)),
    }));
    return records && ChildMember && { ...records, ChildMember };
  });

  /**
   * Empty parts are dropped before joining, so a member without a middle name gets one space
   * between the names, not two.
   */
  protected readonly name = computed(() => {
    const { FirstName, MiddleName, LastName } = this.household() ?? {};
    return [FirstName, MiddleName, LastName].map(asText).filter(Boolean).join(' ');
  });
  protected readonly fullName = fullName;

  protected readonly tapped = signal<HouseholdChild | undefined>(undefined);
  /**
   * The literal types from "as const" give act its parameter type. A new action here does nothing
   * until act has a case for it.
   */
  protected readonly childActions = [
    { name: 'edit', text: 'Edit', icon: 'edit' },
    { name: 'subscription', text: 'QV+ Subscription', icon: 'calendar' },
    { name: 'delete', text: 'Delete Account', icon: 'bin' },
  ] as const;

  /** Empty if the month of birth is unknown. */
  protected age({ DOB }: HouseholdChild): string {
    // A negative result counts as unknown, but 0 is a real age, so a baby gets '0' and not an
    // empty text.
    const years = ageByMonth(asText(DOB));
    return years >= 0 ? `${years}` : '';
  }

  protected open(page: 'MembershipPage' | 'NotePage'): void {
    // NotePage expects a list and reads its first entry, so the household is wrapped in one.
    void this.navigation.push(page, { memberInfo: [this.household()] });
  }

  protected presentActionSheet(child: HouseholdChild): void {
    this.tapped.set(child);
    this.sheet()?.open();
  }

  protected act(action: (typeof this.childActions)[number]['name']): void {
    const child = this.tapped();
    if (!child) return;
    switch (action) {
      case 'edit':
        void this.navigation.push('EditFamilyMember', {
          familyMemberObj: child,
          slidingItem: '',
        });
        break;
      case 'subscription':
        void this.navigation.push('QvkidssettingsPage', {
          selectedChild: child,
          familyMember: this.household(),
        });
        break;
      case 'delete':
        void this.deleteMyAccount([child.Key]);
    }
  }

  protected gotoPerformance(): void {
    // The default also covers a household that hasn't loaded, which leads to the same toast as a
    // family without children.
    const { FamilyMember = [] } = this.household() ?? {};
    if (!FamilyMember.length) {
      this.overlays.toast('Please add family member for this module', {
        kind: 'info',
        duration: 2500,
      });
      return;
    }
    // Called before the push, so that the category is chosen by the time Performance opens.
    this.common.updateCategory('pendingchallenges');
    void this.navigation.push('Performance', { FamilyMember });
  }

  protected deleteEverybody(): void {
    // Needs a loaded household. The member's own key goes first, followed by the children's, as in
    // sam, leo, mia.
    const { $key, ChildMember } = this.household()!;
    void this.deleteMyAccount([$key, ...ChildMember.map(({ Key }) => Key)]);
  }

  /** Also closes the page before this one, because it may still show the deleted accounts. */
  private async deleteMyAccount(memberKeys: readonly string[]): Promise<void> {
    const member = this.member();
    if (!member) return;
    // Resolves after the platform's page has been closed, so the pages below aren't removed while
    // the user is still busy there.
    await this.deletion.open(member, memberKeys);
    await this.navigation.pop(2);
  }
}
