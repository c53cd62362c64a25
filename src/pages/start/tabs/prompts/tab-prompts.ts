/*
 * Works out which prompts a member needs after the start and opens them one after another. The
 * member's record leads to the household, the household to the family's memberships, and these to
 * the renewal and payment prompts. `open` picks the first needed prompt that hasn't been closed,
 * so closing one brings up the next. Two effects also write to the database without asking: one
 * ends the first visit, the other deactivates memberships that are ending.
 */
import {
  Component,
  computed,
  effect,
  inject,
  Injector,
  input,
  signal,
  untracked,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { switchMap, take } from 'rxjs';
import { householdOf } from '../../../../club/member/household.ts';
import { memberRoot, type PersonKeys, personPath } from '../../../../club/member/person-record.ts';
import { membersOf } from '../../../../club/membership/member-with-membership.ts';
import {
  assignedMembershipsPath,
  type HeldMembership,
  venueOf,
} from '../../../../club/membership/membership-record.ts';
import { Memberships } from '../../../../club/membership/memberships.ts';
import { membershipsToPay } from '../../../../club/membership/payment-reminder.ts';
import { expiringMemberships, isRenewable } from '../../../../club/membership/renewal.ts';
import { agreementTo, currentTerms, hasAgreed } from '../../../../club/parent-club/terms.ts';
import { today } from '../../../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../../services/navigation/navigation.ts';
import { loadCode } from '../../../../services/overlays/load-code.ts';
import { PageDialog } from '../../../../widgets/page-dialog/page-dialog.ts';
import { TabBarRecords } from '../tab-bar-records.ts';
import { TermsPanel } from './terms-panel.ts';

type Prompt = 'terms' | 'renewal' | 'payment' | 'family';

/** The prompts after the start. Each tab bar shows each of them at most once. */
@Component({
  selector: 'club-tab-prompts',
  imports: [PageDialog, TermsPanel],
  templateUrl: './tab-prompts.html',
})
export class TabPrompts {
  readonly member = input.required<PersonKeys>();

  private readonly firebase = inject(FirebaseService);
  private readonly injector = inject(Injector);
  private readonly navigation = inject(Navigation);
  private readonly memberships = inject(Memberships);
  private readonly records = inject(TabBarRecords);
  private readonly closed = signal<readonly Prompt[]>([]);

  /**
   * Undefined until the member's record has been read. The keys come last in the spread, so the
   * signed-in member's club keys win over values stored in the record.
   */
  private readonly household = computed(() => {
    const [{ memberKey, parentClubKey, clubKey }, person] = [this.member(), this.records.person()];
    const keys = { ParentClubKey: parentClubKey, ClubKey: clubKey };
    return person ? householdOf(memberKey, { ...person, ...keys }) : undefined;
  });

  protected readonly terms = computed(() => {
    const person = this.records.person();
    const terms = currentTerms(this.records.parentClub() ?? {});
    return person && terms && !hasAgreed(person, terms) ? terms : undefined;
  });

  /**
   * Reads the memberships once for a household and not live, so the effect that deactivates some
   * of them doesn't change the prompts. With the empty initial value, nothing is due before the
   * read has finished.
   */
  private readonly familyMemberships = toSignal(
    toObservable(this.household).pipe(
      switchMap((household) => this.memberships.ofFamily(membersOf(household)).pipe(take(1))),
      retryOnRevisit(),
    ),
    { initialValue: { held: [], setups: {} } },
  );
  private readonly expiring = computed(() => {
    const { held, setups } = this.familyMemberships();
    return expiringMemberships(held, setups, today());
  });
  protected readonly canRenew = computed(() => this.expiring().toRenew.some(isRenewable));

  /**
   * False until the check has finished, so the payment prompt doesn't flash up for a payment that
   * has already been started.
   */
  private readonly hasUnpaid = toSignal(
    toObservable(this.familyMemberships).pipe(
      switchMap(({ held, setups }) => this.needPayment(membershipsToPay(held, setups, today()))),
      retryOnRevisit(),
    ),
    { initialValue: false },
  );

  /**
   * Only an explicit false ends the first visit, so a record without the field counts as one, and
   * so does a missing record (null). The record is read once, so this stays true after the effect
   * below has saved false, and the family prompt can still open.
   */
  private readonly isFirstVisit = computed(() => {
    const person = this.records.person();
    return person !== undefined && person?.HasFirstTimeLoggodOn !== false;
  });

  /** The current prompt. When it closes, the next one opens. */
  readonly open = computed(() => {
    const isNeeded: Record<Prompt, boolean> = {
      terms: this.terms() !== undefined,
      renewal: this.expiring().toRenew.length > 0,
      payment: this.hasUnpaid(),
      family:
        this.isFirstVisit() && (this.records.parentClub()?.DashboardView?.showAddFamily ?? 1) === 1,
    };
    // String keys keep their order, so the order in `isNeeded` is the priority. If all four are
    // needed and 'terms' and 'renewal' are closed, the result is 'payment'.
    const prompts = Object.keys(isNeeded) as Prompt[];
    return prompts.find((prompt) => isNeeded[prompt] && !this.closed().includes(prompt));
  });

  constructor() {
    effect(() => {
      // `isFirstVisit` is also true when there is no record. The second check avoids creating one
      // that holds nothing but this flag.
      if (!this.isFirstVisit() || !this.records.person()) return;
      this.write(memberRoot(this.member()), this.member().memberKey, {
        HasFirstTimeLoggodOn: false,
      });
    });
    effect(() => {
      for (const membership of this.expiring().ending) {
        // Relatives can belong to another venue, so the path uses the venue of the membership and
        // not the member's own.
        const path = assignedMembershipsPath(venueOf(membership), membership.MemberKey);
        this.write(path, membership.Key, { IsActive: false });
      }
    });
  }

  protected close(prompt: Prompt): void {
    // Makes a new array, because a signal compares by identity and wouldn't notice a push into the
    // old one.
    this.closed.update((closed) => [...closed, prompt]);
  }

  protected agree(): void {
    const terms = this.terms();
    // Closes first, so the member doesn't wait for the write.
    this.close('terms');
    if (!terms) return;
    const agreements = `${personPath(this.member())}/TermsAndConditions`;
    this.write(agreements, terms.key, agreementTo(terms, Date.now()));
  }

  protected addFamily(): void {
    void this.navigation.push('FamilyMember');
  }

  protected pay(): void {
    void this.navigation.push('MembershipPage', { memberInfo: [this.household()] });
  }

  protected renew(choice: { ReadyToRenew: true } | { ReadyToModify: true }): void {
    void this.navigation.push('MembershipRenewPage', {
      AllMember: membersOf(this.household()),
      RenewalArr: this.expiring().toRenew,
      TotalSetup: this.familyMemberships().held,
      memberInfo: [this.household()],
      ...choice,
    });
  }

  /** False if the member has started to pay for all of them and the payment is unconfirmed. */
  private async needPayment(memberships: readonly HeldMembership[]): Promise<boolean> {
    if (!memberships.length) return false;
    // Loaded on demand, because most members have nothing to pay when the app starts.
    const { UnconfirmedPayments } = await loadCode(
      () => import('../../../../club/payment/check/unconfirmed-payments.ts'),
    );
    // `inject` can't be called after an `await`, so the service comes from the stored injector.
    const unconfirmed = this.injector.get(UnconfirmedPayments);
    await unconfirmed.refresh();
    // One membership without a started payment is enough: if two are unpaid and one payment has
    // started, the result is still true.
    return memberships.some((membership) => {
      const payment = {
        path: assignedMembershipsPath(venueOf(membership), membership.MemberKey),
        part: membership.Key,
        name: membership.MembershipName,
      };
      return unconfirmed.startedAt([payment]) === undefined;
    });
  }

  /**
   * Doesn't wait for the database. If a write fails, the next tab bar tries or asks again. A write
   * updates live reads at once, and so reads signals. Without `untracked`, an effect would write again
   * when these change, even to the record of a deleted account.
   */
  private write(path: string, key: string, fields: object): void {
    untracked(() => this.firebase.update(key, path, fields)).catch((error: unknown) =>
      console.error("Couldn't save a record in the background", error),
    );
  }
}
