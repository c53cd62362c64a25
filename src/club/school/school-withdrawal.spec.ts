/*
 * Runs a withdrawal against a database in memory, with the real `Withdrawal` behind
 * `SchoolWithdrawal`. Navigation and the confirmation are replaced, so the test can count resets
 * and needs no user.
 */
import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { mockRequests } from '../../testing/mock-requests.ts';
import { signInSam } from '../../testing/sign-in.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import { Withdrawal } from '../place/withdrawal.ts';
import { SchoolWithdrawal } from './school-withdrawal.ts';

const place = {
  $key: 'session',
  key: 'mia',
  MemberKey: 'mia',
  ParentClubKey: 'pc',
  CoachKey: 'ben',
} as BookedPlace;
/**
 * The expected values below follow this order: the session's copy, the member's, then the coach's.
 */
const copies = [
  'SchoolSession/pc/session/Member/mia',
  'Member/pc/riverside/mia/SchoolSession/session',
  'Coach/Type2/pc/ben/SchoolSession/session/Member/mia',
];

it("cancels a place without changing the coach's copy or sending an email", async () => {
  const database = new MemoryDatabase();
  // All three copies start out active, so a copy that is still active at the end was left alone.
  for (const copy of copies) database.records.write(copy, { IsActive: true });
  let resets = 0;
  TestBed.configureTestingModule({
    providers: [
      SchoolWithdrawal,
      Withdrawal,
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: { reset: async () => void resets++ } },
    ],
  });
  // Collects the requests that are made, so an email would show up in `sent`.
  const sent = mockRequests({});
  await signInSam();
  // Answers the question with yes. The withdrawal waits for this answer.
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);

  await TestBed.inject(SchoolWithdrawal).withdraw(place);
  expect(copies.map((copy) => database.records.read(`${copy}/IsActive`))).toEqual([
    false,
    false,
    true,
  ]);
  // No request was sent, and the navigation was reset once.
  expect([sent, resets]).toEqual([[], 1]);
});
