/*
 * Offers the member's own record, the family in it and the parent club as signals. `take(1)` ends
 * each live read after its first value, so later changes in the database don't arrive here.
 * Without a signed-in member nothing is read: the two records stay undefined and the family is
 * empty.
 */
import { computed, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, filter, take } from 'rxjs';
import { Family, familyOf } from '../../../club/member/family.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';

/** The records that the parts of the tab bar share. Each is read once. */
@Injectable()
export class TabBarRecords {
  /**
   * Taken when the service is created. A later change of the signed-in person doesn't reach this
   * instance.
   */
  readonly member = inject(SignedInMember).person();

  /** The member's own record; null when there is none. */
  readonly person = toSignal(
    this.member ? inject(Family).person(this.member).pipe(take(1), retryOnRevisit()) : EMPTY,
  );
  readonly family = computed(() =>
    this.member ? familyOf(this.member.memberKey, this.person() ?? null) : [],
  );

  readonly parentClub = toSignal(
    this.member
      ? inject(FirebaseService)
          .live<ParentClub>(parentClubPath(this.member.parentClubKey))
          .pipe(
            filter((club) => club !== null),
            take(1),
            retryOnRevisit(),
          )
      : EMPTY,
  );
}
