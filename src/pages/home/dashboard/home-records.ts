import { computed, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { campPlaces } from '../../../club/holiday-camp/camp-places.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ParentClubInfo } from '../../../club/parent-club/parent-club-info.ts';
import { injectFamilyPlaces } from '../../../club/place/family-places.ts';
import { schoolPlaces } from '../../../club/school/school-places.ts';
import { Venues } from '../../../club/venue/venue.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';

/**
 * Records that several sections of the home screen share. Each is read once and stays live until
 * the page closes. A signal is undefined until its record has been read.
 */
@Injectable()
export class HomeRecords {
  readonly member = inject(SignedInMember).person();

  /**
   * The signed-in member, then the children in key order, with everything that they have booked.
   */
  readonly family = injectFamilyPlaces();
  /** False while more of the family's places are being read. */
  readonly isFamilyComplete = computed(() => this.family.state() !== 'loading');

  /** Only enabled venues. */
  readonly venues = toSignal(
    this.member ? inject(Venues).enabled(this.member.parentClubKey).pipe(retryOnRevisit()) : EMPTY,
  );

  readonly parentClub = toSignal(
    this.member
      ? inject(ParentClubInfo).liveAndStored(this.member.parentClubKey).pipe(retryOnRevisit())
      : EMPTY,
  );
  readonly schoolPlaces = computed(() => {
    const family = this.family();
    return (
      family && this.member && schoolPlaces(family, this.member, this.venues() ?? [], this.today())
    );
  });

  /** Only paid places. The others are in the basket. */
  readonly campPlaces = computed(() => {
    const family = this.family();
    return family && this.member && campPlaces(family, this.member, this.today());
  });

  /** Which sections the club has switched on. If it hasn't chosen any, all of them are on. */
  readonly switches = computed(() => {
    const club = this.parentClub();
    return club && (club.DashboardView ?? { SessionCount: true, Coach: true, Family: true });
  });

  /** Sections leave out what ended before today. */
  readonly today = injectToday();
}
