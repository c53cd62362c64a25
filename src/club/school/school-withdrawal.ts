/*
 * Prepares the withdrawal from a school session and hands it to the shared `Withdrawal`. This
 * class supplies the question, the paths and a function that saves the change; `Withdrawal` runs
 * the steps around them.
 */
import { inject, Injectable } from '@angular/core';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import { mergesForCopies } from '../place/place-copies.ts';
import { inactive, Withdrawal } from '../place/withdrawal.ts';
import { schoolPlacePaths } from './school-place-record.ts';

/** Cancels a place in a school session. The coach's copy stays as it is, and no email is sent. */
@Injectable()
export class SchoolWithdrawal {
  private readonly member = inject(SignedInMember);
  private readonly writer = inject(RecordWriter);
  private readonly withdrawal = inject(Withdrawal);

  async withdraw(place: BookedPlace): Promise<void> {
    const member = this.member.person();
    // The path of the member's own copy depends on who is signed in, so it can't be built without
    // them.
    if (!member) return;
    const copies = schoolPlacePaths(place, member);
    // `copies` also has the coach's path, but without a `coach` entry here nothing is merged into
    // that copy.
    const change = { session: inactive, member: inactive };
    await this.withdrawal.withdraw({
      question: 'Are you sure you want to remove the session?',
      shown: place,
      copies,
      // Passed as a function so that nothing is written before `Withdrawal` calls it.
      saveWithdrawal: () => this.writer.saveIfOnline(mergesForCopies(copies, change)),
      successTime: 5000,
    });
  }
}
