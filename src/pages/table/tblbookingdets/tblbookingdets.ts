/*
 * Sums up a held table and sends the member on to the payment with an optional note. Nearly
 * everything comes in as inputs from the page before; only the name of the club is read from the
 * database. Computed signals prepare the date, the slot and the disclaimer for the template, each
 * giving undefined when there is nothing to show. Continuing passes the original inputs on, not
 * these prepared texts.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { BookingSetup } from '../../../club/court/booking-setup.ts';
import type { Court } from '../../../club/court/court-record.ts';
import { dayKey } from '../../../club/court/day-key.ts';
import { timeText } from '../../../club/court/slot-times.ts';
import type { BookedSlot } from '../../../club/court/slots/booked-slots.ts';
import { asMoney } from '../../../club/money/money.ts';
import type { Currency } from '../../../club/parent-club/currency.ts';
import { parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { BookingDisclaimer } from '../../../widgets/court-booking/booking-disclaimer.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';

/** Shows the held table before the payment. The member can add a note for the restaurant. */
@Component({
  selector: 'club-tblbookingdets',
  imports: [Amount, BookingDisclaimer, Icon, ListStatus, PageHeader, TextArea],
  templateUrl: './tblbookingdets.html',
  styleUrl: './tblbookingdets.css',
})
export class TblbookingdetsPage {
  readonly parentClubKey = input<string>();
  readonly selectedSlots = input<readonly BookedSlot[]>([]);
  readonly noOfSlootBook = input(0);
  readonly amount = input(0);
  /** "5-Mar-2027" */
  readonly date = input<string>();
  readonly selectedCourt = input<WithKey<Court>>();
  readonly currencyDetails = input<Currency>();
  readonly bookingDetails = input<BookingSetup>();
  readonly rootNavCtrl = input<PageStack>();

  private readonly firebase = inject(FirebaseService);
  private readonly navigation = inject(Navigation);

  /**
   * Without a key the function returns before it builds a path, so nothing is read from the
   * database.
   */
  protected readonly clubName = liveRead(() => {
    const key = this.parentClubKey();
    return key && this.firebase.live<string>(`${parentClubPath(key)}/ParentClubName`);
  });
  /**
   * Undefined when there is no date, which both `day` and `continue` must allow for.
   */
  private readonly calendarDay = computed(() => calendarDay(this.date() ?? ''));
  /**
   * Formats the day in three parts: '5-Mar-2027' gives 'Mar', '05' and 'Friday'. If the number has
   * no text, there is no valid day and the whole result is undefined.
   */
  protected readonly day = computed(() => {
    const [month, number, weekday] = ['MMM', 'DD', 'dddd'].map((part) =>
      dateText(this.calendarDay(), part),
    );
    return number ? { month, number, weekday } : undefined;
  });
  /**
   * Shows the first slot only, and undefined if the list is empty. The price is left out unless it
   * is above zero: 5 stays 5, while 0 or a value that isn't an amount becomes undefined.
   */
  protected readonly slot = computed(() => {
    const [slot] = this.selectedSlots();
    return (
      slot && { time: timeText(slot), price: asMoney(slot.Price)?.gt(0) ? slot.Price : undefined }
    );
  });
  /**
   * IsActive must be exactly true. A disclaimer without that field stays hidden, as does one in
   * missing booking details.
   */
  protected readonly disclaimer = computed(() => {
    const { disclaimer } = this.bookingDetails() ?? {};
    return disclaimer?.IsActive === true ? disclaimer : undefined;
  });
  /**
   * The note for the restaurant. It stays an empty text if the member writes nothing, and is
   * passed on like that.
   */
  protected readonly comments = signal('');

  /**
   * Passes the date twice: as the text that came in and as the key of its midnight, or undefined
   * without a valid day. The total consists of the slots alone, so an amount of 5 is sent with 0
   * for flood lights and 0 for guests. No members share the cost, hence the empty set.
   */
  protected continue(): void {
    const day = this.calendarDay();
    void (this.rootNavCtrl() ?? this.navigation).push('CourtbookingpaymentPage', {
      IsTable: true,
      selectedSlots: this.selectedSlots(),
      courtInfo: this.selectedCourt(),
      createTime: day ? dayKey(day, 'midnight') : undefined,
      dmmmyyyformatDtae: this.date(),
      comments: this.comments(),
      totalamout: { amountOfAllSlots: this.amount(), amountOfFloodLights: 0, guestprice: 0 },
      noOfBooking: this.noOfSlootBook(),
      bookingConfigInfo: this.bookingDetails(),
      currencyDetails: this.currencyDetails(),
      splitMember: new Set<never>(),
      rootNavCtrl: this.rootNavCtrl(),
    });
  }
}
