/*
 * Shows one booked place and derives nearly everything from its two inputs: `Page` decides whether
 * the sessions and the amount are the paid or the due ones. The family, read live, decides between
 * the member and the non-member price, and the sum of these prices reveals a discount. The
 * passcodes take a separate path: a new place triggers a request, and its rows become a lookup by
 * session key.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { defer, EMPTY, type Observable, switchMap, tap } from 'rxjs';
import {
  type BookedCamp,
  type BookedCampSession,
  bookedSessions,
  isChargedAsMember,
} from '../../../club/holiday-camp/booked-camp.ts';
import { campEnquiry, injectCampContacts } from '../../../club/holiday-camp/camp-enquiry.ts';
import { CampPasscodes, type SessionPasscode } from '../../../club/holiday-camp/camp-passcodes.ts';
import { sessionPrice } from '../../../club/holiday-camp/camp-price.ts';
import { campDates, campKind } from '../../../club/holiday-camp/camp-record.ts';
import { CampAmountsPaid } from '../../../club/holiday-camp/payment/camp-amount-paid.ts';
import { Family } from '../../../club/member/family.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import {
  type Amount as RecordedAmount,
  asMoney,
  difference,
  sumOf,
} from '../../../club/money/money.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { AskCoach } from '../../../widgets/ask-coach/ask-coach.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { CampSessionCard } from './camp-session-card.ts';

/** A family member's place at a holiday camp, with the passcode for each session. */
@Component({
  selector: 'club-booked-camp-details',
  imports: [Amount, AskCoach, Avatar, CampSessionCard, Icon, ListStatus, PageHeader, ShortcutBar],
  templateUrl: './booked-camp-details.html',
  styleUrl: './booked-camp-details.css',
})
export class BookedCampDetails {
  /**
   * Undefined if no camp was chosen. The values below then fall back to an empty place, and no
   * passcodes are requested.
   */
  readonly CampDetails = input<BookedCamp>();
  /**
   * "Dashboard" for a paid or pending place from the home screen. Undefined for an unpaid place
   * from the basket.
   */
  readonly Page = input<string>();

  private readonly amountsPaid = inject(CampAmountsPaid);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly campPasscodes = inject(CampPasscodes);
  private readonly families = inject(Family);

  protected readonly kind = computed(() => campKind(this.CampDetails() ?? {}));
  protected readonly dates = computed(() => campDates(this.CampDetails() ?? {}));
  /**
   * Leaves out a missing part together with its comma: "1 Riverside Walk, RV1 2AB", or just the
   * postcode.
   */
  protected readonly address = computed(() => {
    const { VenueAddress, VenuePostCode } = this.CampDetails() ?? {};
    return [VenueAddress, VenuePostCode].filter(Boolean).join(', ');
  });
  /** Undefined until the payments have loaded. */
  private readonly amountPaid = liveRead(() => {
    // The payments matter just for a place from the home screen. An unpaid place shows the amount
    // due from its own record.
    const place = this.CampDetails();
    return this.Page() === 'Dashboard' && place ? this.amountsPaid.live(place) : undefined;
  });
  /**
   * Without `Page` this is the amount due, and for "Dashboard" the amount paid. Any other value of
   * `Page` gives no amount, and so no reduction either.
   */
  protected readonly amount = computed(() => {
    if (!this.Page()) return { name: 'Amount due', value: this.CampDetails()?.AmountDue };
    return this.Page() === 'Dashboard'
      ? { name: 'Amount paid', value: this.amountPaid() }
      : undefined;
  });
  /**
   * Unlike the amount, this doesn't compare `Page` with "Dashboard": any text that isn't empty
   * selects the paid sessions, which include those whose payment is still being checked.
   */
  protected readonly sessions = computed(() =>
    bookedSessions(this.CampDetails() ?? {}, this.Page() ? 'paid' : 'due'),
  );

  private readonly family = liveRead(() => this.member && this.families.members(this.member));
  /**
   * True if nobody is signed in. Until the family has loaded, an empty list stands in for it, so
   * the prices can change once it arrives.
   */
  protected readonly isMember = computed(
    () =>
      !this.member ||
      isChargedAsMember(this.CampDetails()?.MemberKey ?? '', this.member, this.family() ?? []),
  );

  /** What a discount or the price of a whole day takes off the prices of the sessions. */
  protected readonly reduction = computed(() => {
    // Two sessions at £20.00 with £35.00 paid give `from` £40.00 and `by` £5.00. If the amount is
    // missing, or is at least the sum of the prices, there is no reduction.
    const amount = asMoney(this.amount()?.value);
    if (!amount) return undefined;
    const from = sumOf(this.sessions().map((session) => this.priceOf(session)));
    const by = difference(from, amount);
    return by.gt(0) ? { from, by } : undefined;
  });

  /**
   * Requested once when the page opens. If that fails, they are requested again when the member
   * comes back.
   */
  private readonly passcodes = toSignal(
    toObservable(this.CampDetails).pipe(
      switchMap((place) => (place ? this.requestPasscodes(place) : EMPTY)),
    ),
  );
  /**
   * Maps a session's key to its passcode, or to the message if the passcode is empty. If a session
   * has several rows, the last one wins. Before the answer arrives the lookup is empty, so each
   * session gives undefined.
   */
  protected readonly passcodeOf = computed(() => {
    const known = this.passcodes()?.map((row) => [row.sessionKey, row.passcode || row.message]);
    return Object.fromEntries(known ?? []) as Readonly<Record<string, string | undefined>>;
  });

  private readonly contacts = injectCampContacts(this.CampDetails);
  /**
   * Undefined until the place, the contacts and the family are all there. Just the first family
   * member is passed on as the one who asks.
   */
  protected readonly enquiry = computed(() => {
    const [place, contacts, family] = [this.CampDetails(), this.contacts(), this.family()];
    if (!place || !contacts || !family?.length) return undefined;
    return campEnquiry(place, contacts, family.slice(0, 1));
  });

  protected priceOf(session: BookedCampSession): RecordedAmount {
    return sessionPrice(session, this.isMember());
  }

  protected goToHolidayCampQuery(): void {
    void this.navigation.push('HolidayCampQuery', { holidayCampDetailsObj: this.enquiry() });
  }

  /**
   * `$key` is the key of the camp, `key` that of the person who has the place. A place from the
   * basket may come without `key`.
   */
  private requestPasscodes({ $key, key }: BookedCamp): Observable<readonly SessionPasscode[]> {
    const { member } = this;
    if (!member) return EMPTY;
    // A place from the basket sends an empty list instead of the keys of its due sessions.
    const sessionKeys = this.Page() ? this.sessions().map(({ Key }) => Key) : [];
    // `defer` calls the service anew for each subscription, so a retry sends a new request instead
    // of repeating the old result.
    const request = defer(() =>
      this.campPasscodes.of(member, { campKey: $key, ownerKey: key, sessionKeys }),
    );
    const showError = () =>
      this.overlays.toast('Passcodes fetch failed', { kind: 'error', duration: 2500 });
    // The toast has to come before the retry in the pipe. There it sees each failed attempt, while
    // behind it an error that the retry handles would go unnoticed.
    return this.overlays
      .withLoaderWhileReading('Please wait...', request)
      .pipe(tap({ error: showError }), retryOnRevisit());
  }
}
