/*
 * Shows a tournament and its fee, and lets the signed-in member enter someone from the family. The
 * tournament and the family are combined into entrants, from which the list of people, the chosen
 * person and part of the closing reason are computed. Both ways to enter go through confirmEntry,
 * which returns the tournament and player as they are after the answer. Paying later has
 * TournamentEnrolment save the entry, while paying now only gets an entry from it and passes that
 * on to the payment page.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { Family } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ALREADY_ENROLLED } from '../../../club/place/place-check.ts';
import { entrants } from '../../../club/tournament/entrants.ts';
import { feeFor, isFree } from '../../../club/tournament/entry-record.ts';
import { entriesClosedReason } from '../../../club/tournament/entry-refused-reason.ts';
import { isEnrolmentOver } from '../../../club/tournament/players.ts';
import { TournamentEnrolment } from '../../../club/tournament/tournament-enrolment.ts';
import { injectTournament } from '../../../club/tournament/tournaments.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Telephone } from '../../../services/telephone/telephone.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { FamilyPicker } from '../../../widgets/family-picker/family-picker.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { TournamentFacts } from '../../../widgets/tournament-facts/tournament-facts.ts';

/** Shows a tournament, and enters family members in it. */
@Component({
  selector: 'club-tournament-enroll',
  imports: [Amount, FamilyPicker, Icon, ListStatus, PageHeader, TournamentFacts],
  providers: [TournamentEnrolment],
  templateUrl: './tournament-enroll.html',
  // Fits both buttons next to each other on a phone.
  styles: '.button-row .button { padding-inline: 6px; }',
})
export class TournamentEnrollPage {
  readonly TournamentKey = input<string>();
  readonly rootNavCtrl = input<PageStack>();

  private readonly enrolment = inject(TournamentEnrolment);
  private readonly families = inject(Family);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly telephone = inject(Telephone);
  private readonly today = injectToday();

  protected readonly tournament = injectTournament(this.TournamentKey);
  protected readonly day = computed(() => dateText(this.tournament()?.StartDate, 'ddd, Do MMM'));
  protected readonly facts = computed(() => {
    const { AgeGroup, Grade, LastEnrolmentDate, LastWithdrawalDate } = this.tournament() ?? {};
    return [
      { name: 'Age Group:', value: AgeGroup },
      { name: 'Grade:', value: Grade },
      { name: 'Enrol by:', value: dateText(LastEnrolmentDate, 'Do MMM') },
      { name: 'Withdraw by:', value: dateText(LastWithdrawalDate, 'Do MMM') },
    ];
  });

  protected readonly family = liveRead(() => this.member && this.families.atVenue(this.member));

  /**
   * Undefined for an empty family too. An empty list would satisfy the every() in closedReason,
   * and the page would claim that all members are already enrolled.
   */
  private readonly entrants = computed(() => {
    const [tournament, family] = [this.tournament(), this.family()];
    return tournament && family?.length ? entrants(tournament, family) : undefined;
  });
  /**
   * People who have entered stay in the list, with the reason why they can't be chosen.
   */
  protected readonly people = computed(() =>
    this.entrants()?.map(({ key, record, hasEntered }) => ({
      key,
      name: fullName(record),
      unavailableReason: hasEntered ? ALREADY_ENROLLED : undefined,
    })),
  );
  /**
   * Empty until someone is chosen.
   */
  protected readonly memberKey = signal('');
  /** Undefined if the chosen person has since been entered. */
  private readonly chosen = computed(() =>
    this.entrants()?.find(({ key, hasEntered }) => key === this.memberKey() && !hasEntered),
  );
  /**
   * Until someone is chosen, a record with only IsEnable stands for a member, so the page starts
   * with the member fee. With fees of 12.00 and 15.00, it shows 12.00 first and 15.00 once a
   * non-member is chosen.
   */
  protected readonly fee = computed(() => {
    const tournament = this.tournament();
    return tournament && feeFor(tournament, this.chosen()?.record ?? { IsEnable: true });
  });
  protected readonly isFree = computed(() => isFree(this.tournament() ?? {}));
  protected readonly isPast = computed(() =>
    isEnrolmentOver(this.tournament() ?? {}, this.today()),
  );
  /** Why nobody can enter, if that's the case. */
  protected readonly closedReason = computed(() => {
    // A reason that concerns the tournament itself comes first, such as a cancellation or a passed
    // date. Until the entrants are known, haveAllEntered is undefined and gives no reason.
    const tournament = this.tournament();
    const reason = tournament && entriesClosedReason(tournament, this.today());
    if (reason) return reason;
    const haveAllEntered = this.entrants()?.every(({ hasEntered }) => hasEntered);
    return haveAllEntered ? 'All members are already enrolled' : undefined;
  });

  protected readonly bookNowPayLater = oneAtATime(async () => {
    const question = this.isFree()
      ? 'Are you sure you want to enrol?'
      : 'Are you sure you want to enrol and pay later?';
    // Undefined if the member has said no or nobody is chosen. confirmEntry has already shown the
    // toast for the second case.
    const entry = await this.confirmEntry(question);
    if (entry) await this.enrolment.enter(entry.tournament, entry.player);
  });

  protected readonly payNow = oneAtATime(async () => {
    const entry = await this.confirmEntry('Are you sure you want to enrol and pay now?');
    // Saves nothing. There's no entry to pay if it's refused at this point, for example because
    // the tournament is full or the fee has changed since the member confirmed.
    const toPay = entry && (await this.enrolment.entryToPay(entry.tournament, entry.player));
    if (!toPay) return;
    // The payment page gets the whole entry, because there's no stored one that it could read.
    await this.navigation.push('PaymentTournamentPage', {
      TournamentMemberObj: withoutNullish(toPay),
      SelectedMemberKey: entry.player.key,
    });
  });

  protected sendMail(): void {
    void this.navigation.push('ContactByMember', { TournamentKey: this.TournamentKey() });
  }

  protected callToMember(telephoneNumber: string): void {
    this.telephone.call(telephoneNumber, "Your device can't make calls.");
  }

  /**
   * Asks the member to confirm an entry. Reads the tournament and the player after that, because
   * both can change while the question is open.
   */
  private async confirmEntry(question: string) {
    // Without a chosen person, the question is skipped and the toast below appears. A no ends here
    // without a message.
    if (this.chosen() && !(await this.overlays.confirm('Enrol Member', question))) return undefined;
    // If the chosen person was entered elsewhere while the question was open, chosen() is
    // undefined by now. That prevents a second entry and leads to the same toast as no choice.
    const [tournament, player] = [this.tournament(), this.chosen()];
    if (tournament && player) return { tournament, player };
    this.overlays.toast('Please select a member', { kind: 'error', duration: 3000 });
    return undefined;
  }
}
