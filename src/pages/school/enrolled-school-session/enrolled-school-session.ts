/*
 * Lists the current sessions of the signed-in member's family together with the promotions of
 * their venue. Live family places, venues and the current time feed one computed list, so a
 * session leaves the page when it ends or its record changes. The template calls the small methods
 * for each row's texts, and the buttons hand the row to the attendance, team or payment page. The
 * signed-in person is read once, at construction, and is used for the promotions, the names and
 * the payment.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { checkoutInputsAmong } from '../../../club/enrolment/checkout/payment-lists.ts';
import {
  type CurrentEnrolment,
  currentEnrolments,
} from '../../../club/enrolment/current-enrolments.ts';
import type { EnrolmentRow } from '../../../club/enrolment/enrolment-rows.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { payStatusColours } from '../../../club/payment/amounts/payment-fields.ts';
import { injectFamilyPlaces, nameOfPlace } from '../../../club/place/family-places.ts';
import { currentImages, Promotions } from '../../../club/promotion/promotions.ts';
import { durationText } from '../../../club/session/session-texts.ts';
import { injectVenues } from '../../../club/venue/venue.ts';
import { setDay } from '../../../services/calendar/calendar-texts.ts';
import { injectNow, injectToday } from '../../../services/calendar/current-time.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PromotionSlides } from '../../../widgets/promotion-slides/promotion-slides.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The family's current sessions, with buttons for the attendance, the team and the payment. */
@Component({
  selector: 'club-enrolled-school-session',
  imports: [ListStatus, PageHeader, PromotionSlides, ShortcutBar],
  templateUrl: './enrolled-school-session.html',
  styleUrl: './enrolled-school-session.css',
})
export class EnrolledSchoolSession {
  private readonly navigation = inject(Navigation);
  /**
   * Has to be set before the promotions below, whose initialiser uses it at once.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly now = injectNow();
  private readonly today = injectToday();

  protected readonly family = injectFamilyPlaces();
  private readonly venues = injectVenues();
  /**
   * Without a signed-in member the stream completes without a value, and the signal keeps its
   * initial empty list.
   */
  private readonly offers = toSignal(
    this.member ? inject(Promotions).offers(this.member).pipe(retryOnRevisit()) : EMPTY,
    { initialValue: [] },
  );

  /**
   * The family is undefined until its records arrive, which gives an empty list here. Reading the
   * time as a signal makes the list recompute as time passes, without any change in the records.
   */
  protected readonly places = computed(() =>
    currentEnrolments(this.family() ?? [], this.venues(), this.now()),
  );
  protected readonly slides = computed(() =>
    currentImages(this.offers(), this.today()).map(({ ImagePath }) => ({ picture: ImagePath })),
  );

  /**
   * The spread comes first, so this entry wins over one of the same name in the shared colours.
   */
  protected readonly colours = { ...payStatusColours, Scheduled: 'pending' };

  /** "Monday", "17:05", "60min". Several days come last. */
  protected whenOf(place: EnrolmentRow): string[] {
    // One day, as in 'Mon' at 17:05 for 60 minutes, gives "Monday", "17:05", "60min". For
    // 'Mon,Wed' there is no single day name, so the result is "17:05", "60min", "Mon Wed". Empty
    // parts are filtered out, so a place without a duration has one text fewer.
    const day = setDay(place.Days);
    const time = [place.StartTime, durationText(place)];
    const days = asText(place.Days).replaceAll(',', ' ');
    return (day ? [day, ...time] : [...time, days]).filter(Boolean);
  }

  protected nameOf(place: EnrolmentRow): string {
    // Passing the signed-in member lets a relative's place carry their name, as in "Tennis (Mia)",
    // while the member's own stays "Tennis".
    return nameOfPlace(place, this.member);
  }

  /**
   * A free place can't be paid itself, but its button opens the payment for the family's other
   * places in the activity.
   */
  protected canPay({ state }: CurrentEnrolment): boolean {
    // An empty state marks a free place. Any other state, such as 'Paid', disables the button.
    return !state || state === 'Due';
  }

  protected pay(place: EnrolmentRow): void {
    // Gets the whole displayed list, because the payment covers the family's due places in the
    // same activity and not just the tapped one. Without a member nothing is gathered, and
    // spreading that gives the payment page an empty object.
    const inputs = this.member && checkoutInputsAmong(place, this.places(), this.member);
    void this.navigation.push('payment', { ...inputs });
  }

  protected attendance(place: EnrolmentRow): void {
    void this.navigation.push('Attendance', { Session: place });
  }

  protected teamMember(place: EnrolmentRow): void {
    void this.navigation.push('TeamMember', { Session: place });
  }
}
