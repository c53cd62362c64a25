import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { selectionAmong } from '../../../club/enrolment/dues/payment-lists.ts';
import type { EnrolmentRow } from '../../../club/enrolment/enrolment-rows.ts';
import { type RunningPlace, runningPlaces } from '../../../club/enrolment/running-places.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { payStatusColours } from '../../../club/payment/dues/dues.ts';
import { injectFamilyPlaces, nameOfPlace } from '../../../club/place/family-places.ts';
import { currentImages, Promotions } from '../../../club/promotion/promotions.ts';
import { injectVenues } from '../../../club/venue/venue.ts';
import { injectNow, injectToday } from '../../../services/calendar/present-time.ts';
import { setDay } from '../../../services/calendar/calendar-texts.ts';
import { keepLast } from '../../../services/cloud/keep-last.ts';
import { text } from '../../../services/cloud/read-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PromotionSlides } from '../../../widgets/promotion-slides/promotion-slides.ts';

/** The sessions in which the family takes part now, with what can be done about each. */
@Component({
  selector: 'club-enrolled-school-session',
  imports: [EmptyList, PageFooter, PageHeader, PromotionSlides],
  templateUrl: './enrolled-school-session.html',
  styleUrl: './enrolled-school-session.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EnrolledSchoolSession {
  private readonly navigation = inject(Navigation);
  private readonly member = inject(SignedInMember).person();
  private readonly now = injectNow();
  private readonly today = injectToday();

  protected readonly family = injectFamilyPlaces();
  private readonly venues = injectVenues();
  private readonly offers = toSignal(
    this.member ? inject(Promotions).offers(this.member).pipe(keepLast()) : EMPTY,
    { initialValue: [] },
  );

  protected readonly places = computed(() =>
    runningPlaces(this.family() ?? [], this.venues(), this.now()),
  );
  protected readonly slides = computed(() =>
    currentImages(this.offers(), this.today()).map(({ ImagePath }) => ({ picture: ImagePath })),
  );

  protected readonly colours = { ...payStatusColours, Scheduled: 'pending' };

  /** "Monday", "17:05", "60min"; several days stand last. */
  protected whenOf({ Days, StartTime, Duration }: EnrolmentRow): string[] {
    const day = setDay(Days);
    const time = [StartTime, `${Duration}min`];
    return day ? [day, ...time] : [...time, text(Days).replaceAll(',', ' ')];
  }

  protected nameOf(place: EnrolmentRow): string {
    return nameOfPlace(place, this.member);
  }

  /** What costs nothing leads to the family's other dues for the activity. */
  protected isOpen({ state }: RunningPlace): boolean {
    return !state || state === 'Due';
  }

  protected pay(place: EnrolmentRow): void {
    const dues = this.member && selectionAmong(place, this.places(), this.member);
    void this.navigation.push('payment', { ...dues });
  }

  protected attendance(place: EnrolmentRow): void {
    void this.navigation.push('Attendance', { Session: place });
  }

  protected teamMember(place: EnrolmentRow): void {
    void this.navigation.push('TeamMember', { Session: place });
  }
}
