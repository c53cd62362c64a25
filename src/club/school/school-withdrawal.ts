import { inject, Injectable } from '@angular/core';
import { SignedInMember } from '../member/signed-in-member.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import { mergesForCopies } from '../place/place-copies.ts';
import { inactive, Withdrawal } from '../place/withdrawal.ts';
import { schoolPlacePaths } from './school-place-record.ts';

/** Leaving a session in a school. The coach's copy stays as it is, and no mail is sent. */
@Injectable()
export class SchoolWithdrawal {
  private readonly member = inject(SignedInMember);
  private readonly withdrawal = inject(Withdrawal);

  leave(place: BookedPlace): Promise<void> {
    return this.withdrawal.leave({
      question: 'Are you sure, you want to remove session?',
      endPlace: async () => {
        const member = this.member.person();
        if (!member) return false;
        const change = { session: inactive, member: inactive };
        return this.withdrawal.write(mergesForCopies(schoolPlacePaths(place, member), change));
      },
      successTime: 5000,
    });
  }
}
