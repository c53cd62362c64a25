import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  distinctUntilChanged,
  map,
  type Observable,
  of,
  startWith,
  switchMap,
} from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { keepLast } from '../../../services/cloud/keep-last.ts';
import {
  answerWithState,
  type LiveRead,
  liveRead,
  type ReadState,
} from '../../../services/cloud/live-read.ts';
import { Family, type FamilyMember } from '../../member/family.ts';
import { fullName } from '../../member/full-name.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { memberCampsPath, type MemberHolidayCamp } from '../member-camp.ts';

/** A place as the basket and the pages behind it know it. */
export interface FamilyCamp extends MemberHolidayCamp {
  /** The camp's key. */
  readonly $key: string;
  readonly MemberKey: string;
  /** The signed-in member, for a child; otherwise empty. */
  readonly ParentMemberKey: string;
  /** The signed-in member's, also for a child. */
  readonly MemberClubKey: string;
  /** A child's first name; empty for the signed-in member. */
  readonly Name: string;
  readonly UserName: string;
  /** The payment services tell the members by another field. */
  readonly IsHolidayCampMember: false;
}

interface FamilyCampsRead {
  readonly places: readonly FamilyCamp[];
  readonly state: ReadState;
}

/** The family's places in camps. What isn't paid yet is the family's basket. */
@Injectable({ providedIn: 'root' })
export class FamilyCamps {
  private readonly firebase = inject(FirebaseService);
  private readonly family = inject(Family);

  /**
   * All active places, due or paid: the member's, then each child's. They are there as soon as they
   * are read; nobody waits for anybody else's.
   */
  live(member: PersonKeys): Observable<FamilyCampsRead> {
    return this.family.members(member).pipe(
      distinctUntilChanged((before, now) => namesOf(before) === namesOf(now)),
      switchMap((family) =>
        family.length
          ? combineLatest(family.map((person) => this.placesOf(person, member)))
          : of<FamilyCampsRead[]>([]),
      ),
      map((reads) => ({
        places: reads.flatMap(({ places }) => places),
        state: reads.map(({ state }) => state).find((state) => state !== 'answered') ?? 'answered',
      })),
    );
  }

  private placesOf(person: FamilyMember, member: PersonKeys): Observable<FamilyCampsRead> {
    const active = { orderByChild: 'IsActive', equalTo: true };
    const path = memberCampsPath(member, person.key);
    return this.firebase.getAllWithQuery<MemberHolidayCamp>(path, active).pipe(
      map((places): FamilyCampsRead => ({
        places: places.map((place) => familyCamp(place, person, member)),
        state: 'answered',
      })),
      keepLast<FamilyCampsRead>({ places: [], state: 'refused' }),
      startWith<FamilyCampsRead>({ places: [], state: 'waiting' }),
    );
  }
}

/** For a page: the family's places in camps, and whether all of them have come. */
export function injectFamilyCamps(): LiveRead<readonly FamilyCamp[]> {
  const camps = inject(FamilyCamps);
  const member = inject(SignedInMember).person();
  const read = liveRead(
    () => member && camps.live(member),
    ({ state }) => state,
  );
  return answerWithState(() => read()?.places ?? [], read.state);
}

/** The places that wait to be paid. The count on the tab bar is theirs too. */
export function inBasket<Place extends MemberHolidayCamp>(places: readonly Place[]): Place[] {
  return places.filter(
    ({ IsActive, AmountPayStatus }) => IsActive === true && AmountPayStatus === 'Due',
  );
}

export function familyCamp(
  place: MemberHolidayCamp & { readonly $key: string },
  { key, record }: FamilyMember,
  member: PersonKeys,
): FamilyCamp {
  const isOwn = key === member.memberKey;
  return {
    ...place,
    Key: place.$key,
    MemberKey: key,
    ParentMemberKey: isOwn ? '' : member.memberKey,
    MemberClubKey: member.clubKey,
    Name: isOwn ? '' : record.FirstName,
    UserName: fullName(record),
    IsHolidayCampMember: false,
  };
}

function namesOf(family: readonly FamilyMember[]): string {
  return JSON.stringify(family.map(({ key, record }) => [key, record.FirstName, record.LastName]));
}
