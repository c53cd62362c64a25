/*
 * Shows a family member's entry in a tournament, and starts its payment or withdrawal. The two
 * inputs select the tournament and the player, and the entry is looked up in the player's record.
 * The amount, the closing reason and the withdrawal limit are computed from these, so they follow
 * changes while the page is open. Paying only passes the entry on to the payment page, while
 * withdrawing hands the tournament, player and entry to TournamentWithdrawal.
 */
import { Component, computed, inject, input } from '@angular/core';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { isPaidOrPending } from '../../../club/payment/amounts/payment-fields.ts';
import { Withdrawal } from '../../../club/place/withdrawal.ts';
import { entryToPayNow, feeFor } from '../../../club/tournament/entry-record.ts';
import { CANCELLED } from '../../../club/tournament/entry-refused-reason.ts';
import { injectPlayer, ownEntry } from '../../../club/tournament/player.ts';
import { isPast } from '../../../club/tournament/players.ts';
import { TournamentWithdrawal } from '../../../club/tournament/tournament-withdrawal.ts';
import { isCancelled } from '../../../club/tournament/tournament-record.ts';
import { injectTournament } from '../../../club/tournament/tournaments.ts';
import { daysBetween, today } from '../../../services/calendar/calendar-day.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { rangeText } from '../../../services/texts/joined-texts.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { TournamentFacts } from '../../../widgets/tournament-facts/tournament-facts.ts';

/** A tournament that a family member has entered. They can pay and withdraw here. */
@Component({
  selector: 'club-tournament-details',
  imports: [Amount, ListStatus, PageHeader, ShortcutBar, TournamentFacts],
  providers: [TournamentWithdrawal, Withdrawal],
  templateUrl: './tournament-details.html',
})
export class TournamentDetailsPage {
  readonly TournamentKey = input<string>();
  /** The key of the player. */
  readonly MemberKey = input<string>();

  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly today = injectToday();
  private readonly withdrawal = inject(TournamentWithdrawal);
  protected readonly isLeaving = inject(Withdrawal).withdraw.isRunning;

  /** The player's notifications are stored under the signed-in member's club. */
  protected readonly keys = computed(() => {
    // Only memberKey is replaced by the player's. The other keys stay those of the signed-in
    // member.
    const memberKey = this.MemberKey();
    return this.member && memberKey ? { ...this.member, memberKey } : undefined;
  });
  /**
   * Without a player's key this asks for no tournament, even if there's a TournamentKey, and the
   * page says that none is chosen.
   */
  protected readonly tournament = injectTournament(() => this.MemberKey() && this.TournamentKey());
  private readonly player = injectPlayer(this.MemberKey);
  protected readonly playerName = computed(() => fullName(this.player() ?? {}));
  /**
   * A withdrawn entry stays in the player's record with IsActive set to false, so it has to be
   * filtered out here.
   */
  protected readonly entry = computed(() => {
    const entry = ownEntry(this.player(), this.TournamentKey());
    return entry?.IsActive === true ? entry : undefined;
  });
  protected readonly isDue = computed(() => this.entry()?.AmountPayStatus === 'Due');
  /** For an unpaid entry, the current fee. The club can change it after someone has entered. */
  protected readonly amount = computed(() => {
    // An entry stored with 10.00 due shows 12.00 if that's the player's fee now. Once it's paid or
    // pending, the recorded AmountPaid is shown, and later changes of the fee don't affect it.
    const [tournament, player, entry] = [this.tournament(), this.player(), this.entry()];
    if (this.isDue()) return tournament && player ? feeFor(tournament, player) : undefined;
    return entry && isPaidOrPending(entry) ? entry.AmountPaid : undefined;
  });
  protected readonly closedReason = computed(() =>
    isCancelled(this.tournament() ?? {}) ? CANCELLED : undefined,
  );
  /**
   * Withdrawing is still possible on the last day itself. Because this reads the today signal, the
   * button is disabled if the day passes while the page is open.
   */
  protected readonly canWithdraw = computed(
    () => !isPast(this.tournament()?.LastWithdrawalDate, this.today()),
  );

  /** "5th Jun Until 6th Jun, 2 days" */
  protected readonly days = computed(() => {
    const { StartDate = '', EndDate = '' } = this.tournament() ?? {};
    const [first, last] = [StartDate, EndDate].map((day) => dateText(day, 'Do MMM'));
    // The difference leaves out the first day, so the duration adds one: 5 June to 6 June gives 1
    // and "2 days", and a single day gives 0 and "1 day". If the difference isn't a number, the
    // text has no duration.
    const later = daysBetween(StartDate, EndDate);
    const duration = Number.isNaN(later) ? '' : `, ${later + 1} ${later === 0 ? 'day' : 'days'}`;
    return `${rangeText(first, last, ' Until ')}${duration}`;
  });
  protected readonly facts = computed(() => {
    const { MatchType, Grade, LastWithdrawalDate } = this.tournament() ?? {};
    return [
      { name: 'Match:', value: MatchType },
      { name: 'Grade:', value: Grade },
      { name: 'Withdraw by:', value: dateText(LastWithdrawalDate, 'Do MMM') },
    ];
  });

  protected payDueAmount(): void {
    const [tournament, record, key] = [this.tournament(), this.player(), this.MemberKey()];
    // Each of these can be undefined, for example until the records have been read. The tap then
    // does nothing.
    if (!tournament || !record || !key) return;
    // This is the imported function, which gives the day of the tap, and not the signal of the
    // same name on the page.
    const entry = withoutNullish(entryToPayNow(tournament, { key, record }, today()));
    // The entry is spread last, so its own MiddleName wins. The empty one is only for players
    // without a middle name.
    void this.navigation.push('PaymentTournamentPage', {
      TournamentMemberObj: { MiddleName: '', ...entry },
      SelectedMemberKey: key,
    });
  }

  protected removeTournament(): void {
    const [tournament, player, entry] = [this.tournament(), this.player(), this.entry()];
    if (!tournament || !player || !entry) return;
    // The key can't be missing here, because no tournament is read without it and the method has
    // returned by then.
    void this.withdrawal.withdraw({ tournament, player, entry }, this.MemberKey()!);
  }
}
