import { computed, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ParentClubInfo } from '../../../club/parent-club/parent-club-info.ts';
import { injectFamilyPlaces } from '../../../club/place/family-places.ts';
import { schoolPlaces } from '../../../club/school/school-places.ts';
import { Venues } from '../../../club/venue/venue.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';

/**
 * The records that several sections of the home screen share. Each is read once, stays current and
 * ends with the page. Signals without a value have had no answer yet.
 */
@Injectable()
export class HomeRecords {
  readonly member = inject(SignedInMember).person();

  /** The signed-in person, then the children in key order, with all that they take part in. */
  readonly family = injectFamilyPlaces();
  /** Whether all places have come that will. */
  readonly isFamilyComplete = computed(() => this.family.state() !== 'waiting');

  /** Where the club plays now. */
  readonly venues = toSignal(
    this.member ? inject(Venues).enabled(this.member.parentClubKey).pipe(retryOnRevisit()) : EMPTY,
  );

  readonly parentClub = toSignal(
    this.member
      ? inject(ParentClubInfo).liveAndStored(this.member.parentClubKey).pipe(retryOnRevisit())
      : EMPTY,
  );
  /** The sessions in schools that the family takes part in. */
  readonly schoolPlaces = computed(() => {
    const family = this.family();
    return (
      family && this.member && schoolPlaces(family, this.member, this.venues() ?? [], this.today())
    );
  });

  /** The sections that the club switches on and off; all are on where it says nothing. */
  readonly switches = computed(() => {
    const club = this.parentClub();
    return club && (club.DashboardView ?? { SessionCount: true, Coach: true, Family: true });
  });

  /** What is over by then isn't listed. */
  readonly today = injectToday();
}
