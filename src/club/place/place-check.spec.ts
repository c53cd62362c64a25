/*
 * Checks when `PlaceCheck.compare` holds back a change because a card payment may still arrive.
 * Each case stores a place, registers an unconfirmed payment if there is one, and compares the
 * stored place with an identical one.
 */
import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../local-platform/database/record-tree.ts';
import { DATABASE } from '../../services/cloud/database.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { toasts } from '../../testing/screen.ts';
import { UnconfirmedPayments } from '../payment/check/unconfirmed-payments.ts';
import { PlaceCheck } from './place-check.ts';

/**
 * Has no coach's copy, which `PlaceCopyPaths` allows, so only two records are read.
 */
const paths = { session: 'HolidayCamp/pc/camp/Member/mia', member: 'Member/pc/club/mia/Camp/camp' };
const due = { IsActive: true, AmountPayStatus: 'Due' };
const paid = { IsActive: true, AmountPayStatus: 'Paid' };
/**
 * The place itself stays due, and only the month varies. This shows that a payment with a `part`
 * is judged by that part.
 */
const months = (march: Json) => ({ ...due, MonthlySession: { 'Mar-2025': march } });

it.each([
  { when: 'no payment was started', payment: undefined, place: due, expected: 'unchanged' },
  { when: 'a payment may still arrive', payment: {}, place: due, expected: 'changed' },
  { when: 'the payment has arrived', payment: {}, place: paid, expected: 'unchanged' },
  {
    when: 'a payment for a month of it may still arrive',
    payment: { part: 'MonthlySession/Mar-2025' },
    place: months(due),
    expected: 'changed',
  },
  {
    when: 'the payment for the month has arrived',
    payment: { part: 'MonthlySession/Mar-2025' },
    place: months(paid),
    expected: 'unchanged',
  },
])('reports a place as $expected when $when', async ({ payment, place, expected }) => {
  const database = new MemoryDatabase();
  for (const path of Object.values(paths)) database.records.write(path, place);
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  if (payment) {
    // Registered under the path of the member's copy, because `compare` asks about that path.
    await TestBed.inject(UnconfirmedPayments).add([
      { path: paths.member, name: 'Camp (Mia)', ...payment },
    ]);
  }
  // The page shows the same place as the records, so neither copy can have more paid parts than
  // shown. "changed" can then only come from the unconfirmed payment.
  expect(await TestBed.inject(PlaceCheck).compare(paths, place)).toBe(expected);
  const warning = expect.stringContaining('may already have paid') as string;
  expect(toasts()).toEqual(expected === 'unchanged' ? [] : [warning]);
});
