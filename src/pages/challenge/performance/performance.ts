/*
 * Shows the children's pending approvals, challenges or leaderboard, one part at a time.
 * `household` finds the family, `children` and `child` are derived from it, and each of the three
 * lists is requested only while `shown` names its part. The handlers therefore don't load lists
 * themselves: they replace `shown`, and the matching list follows. Approving a level works the
 * same way, with a fresh copy of `shown` after a success.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { map, of, take, tap } from 'rxjs';
import { ChallengeLists } from '../../../club/challenge/challenge-lists.ts';
import { LevelApproval } from '../../../club/challenge/level-approval.ts';
import { pointsText } from '../../../club/challenge/level-state.ts';
import { Family } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { type HouseholdChild, householdOf } from '../../../club/member/household.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { CommonService } from '../../../services/common-service.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { guardMovingRows } from '../../../services/taps/double-tap.ts';
import {
  type ChallengeModel,
  ChallengeService,
  type LeaderboardDuration,
  type PendingApproval,
} from '../../../services/web/challenge-service.ts';
import { GraphQLClient } from '../../../services/web/graphql-client.ts';
import { latestResponse } from '../../../services/web/latest-response.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PersonCard } from '../../../widgets/person-card/person-card.ts';
import { Segments } from '../../../widgets/segments/segments.ts';

type Part = 'Pending' | 'Challenges' | 'Leaderboard';

/**
 * The children's progress in the kids' app, and the levels that are waiting for the parent's
 * approval.
 */
@Component({
  selector: 'club-performance',
  imports: [Icon, ListStatus, PageHeader, PersonCard, Segments],
  // The page has its own cache, so that leaderboards are never older than the page.
  providers: [GraphQLClient, ChallengeService, ChallengeLists],
  templateUrl: './performance.html',
  styles: `
    /* Keeps the arrow of a challenge beside its text. */
    .row:has(> club-icon) {
      flex-wrap: nowrap;
    }

    .money {
      white-space: nowrap;
    }
  `,
})
export class Performance {
  /**
   * If this is given, `household` uses it and doesn't read the family from the database.
   */
  readonly FamilyMember = input<readonly HouseholdChild[]>();

  private readonly approval = inject(LevelApproval);
  private readonly family = inject(Family);
  private readonly lists = inject(ChallengeLists);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  /**
   * Read once, at creation, so a later change of the category doesn't affect an open page.
   */
  protected readonly isCurrentCategory = inject(CommonService).category() === 'pendingchallenges';

  /**
   * In another category, or without a member, nothing is read. A given list is used even if it's
   * empty, since an empty array is truthy. Otherwise `take(1)` ends the read after the first
   * value, so later changes to the family don't reload the page.
   */
  protected readonly household = latestResponse(() => {
    const { member } = this;
    if (!this.isCurrentCategory || !member) return undefined;
    const given = this.FamilyMember();
    const people = given
      ? of(given)
      : this.family.person(member).pipe(
          take(1),
          map((person) => (person ? householdOf(member.memberKey, person).FamilyMember : [])),
        );
    // Only a length of 0 shows the message. A failed read emits no value, so it doesn't get here
    // and isn't reported as an empty family.
    return people.pipe(tap(({ length }) => length || this.showNoFamily()));
  });
  /**
   * This is also empty while the family loads and after a failure, so check `household.state()`
   * before concluding that there are no children.
   */
  protected readonly children = computed(() => this.household() ?? []);

  protected readonly parts = [
    { name: 'Pending', label: 'Pending' },
    { name: 'Challenges', label: 'Challenges' },
    { name: 'Leaderboard', label: 'Leaderboard' },
  ] as const;
  protected readonly periods = [
    { duration: 3, label: 'Monthly' },
    { duration: 1, label: 'Weekly' },
  ] as const;
  /** Each tap sets a new object, which reloads the part even if it already shows. */
  protected readonly shown = signal<{
    readonly part: Part;
    readonly childIndex: number;
    readonly duration: LeaderboardDuration;
  }>({ part: 'Pending', childIndex: 0, duration: 3 });
  /**
   * Undefined if there is no child at the index, in which case the lists below request nothing.
   */
  private readonly child = computed(() => this.children()[this.shown().childIndex]);

  /**
   * Asks for all children at once, whichever child is selected, and not at all without keys.
   */
  protected readonly pending = latestResponse(() => {
    const keys = this.children().map(({ Key }) => Key);
    return this.shown().part === 'Pending' && keys.length ? this.lists.pending(keys) : undefined;
  });
  /**
   * Choosing another child starts a new request, and a late response for the previous child is
   * dropped.
   */
  protected readonly challenges = latestResponse(() => {
    const child = this.child();
    return this.shown().part === 'Challenges' && child
      ? this.lists.challenges(child.Key)
      : undefined;
  });
  protected readonly leaderboard = latestResponse(() => {
    // The request names the signed-in member's club as well as the child, so it needs both.
    const [child, { part, duration }] = [this.child(), this.shown()];
    return part === 'Leaderboard' && child && this.member
      ? this.lists.leaderboard(this.member, child.Key, duration)
      : undefined;
  });
  protected readonly fullName = fullName;
  protected readonly pointsText = pointsText;

  constructor() {
    // After an approval the rows move up, and the second half of a double tap would approve the
    // next level. The guard makes the page ignore taps for a moment when this list changes.
    guardMovingRows(this.pending);
  }

  protected open(part: Part): void {
    // Only a loaded, empty family is reported. While it loads, or after a failure, an empty list
    // says nothing about the family.
    if (this.household.state() === 'loaded' && !this.children().length) this.showNoFamily();
    // Starts again with the first child but keeps the period: from child 1 and duration 1, another
    // part opens with child 0 and duration 1.
    this.shown.update(({ duration }) => ({ part, childIndex: 0, duration }));
  }

  protected choose(change: { childIndex: number } | { duration: LeaderboardDuration }): void {
    // Replaces one field and keeps the others: duration 1 on the monthly leaderboard of child 0
    // gives the weekly one of the same child.
    this.shown.update((shown) => ({ ...shown, ...change }));
  }

  protected async approve({ Id, ChallengeId, MemberKey }: PendingApproval): Promise<void> {
    const isApproved = await this.approval.approve(
      { levelId: Id, challengeId: ChallengeId, childKey: MemberKey },
      { done: 'Challenge approved', failed: 'Challenge approval failed' },
    );
    // Signals compare objects by identity, so a copy with equal fields counts as a change and
    // `pending` is requested again. After a failure nothing changes, and the level stays in the
    // list.
    if (isApproved) this.shown.update((shown) => ({ ...shown }));
  }

  protected openLevels(Challenge: ChallengeModel): void {
    // The levels page needs the child's key for its approvals, because it ends `act` early without
    // one.
    const MemberKey = this.child()?.Key;
    void this.navigation.push('ChallengeDets', { Challenge, MemberKey });
  }

  /**
   * Shared by the first load and by `open`, so that a member who switches parts is told again why
   * they are empty.
   */
  private showNoFamily(): void {
    this.overlays.toast('No family member found', { kind: 'error', duration: 2500 });
  }
}
