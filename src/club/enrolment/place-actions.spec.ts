/*
 * Checks which actions a member is offered for a place, in tables of place fields and expected
 * action names. One table covers ordinary sessions, the other school sessions, which have stricter
 * rules. Payment options occur as numbers and as texts, and both must work.
 */
import type { BookedPlace } from '../place/booked-place.ts';
import type { EnrolmentRow } from './enrolment-rows.ts';
import { schoolPlaceActions, sessionPlaceActions } from './place-actions.ts';

/**
 * Lists the names in the order of the object's properties. `toEqual` compares that order too, so
 * `can` has to follow it: pay, amend, leave.
 */
const offered = (options: object) =>
  Object.entries(options)
    .filter(([, isOffered]) => isOffered === true)
    .map(([name]) => name);

// An installment can be payable through `ShowPaymentButton` without the status 'Due', and then
// leaving isn't offered. A monthly place can't be paid here, but it can be left if it's due or has
// no subscription.
it.each([
  {
    when: 'a term is due',
    place: { PaymentOption: 100, AmountPayStatus: 'Due' },
    can: ['canPay', 'canAmend', 'canLeave'],
  },
  {
    when: 'the club has switched amendments off',
    place: { AmountPayStatus: 'Due', IsAllMembertoEditAmendsFees: false },
    can: ['canPay', 'canLeave'],
  },
  { when: 'a term is paid', place: { PaymentOption: 100, AmountPayStatus: 'Paid' }, can: [] },
  {
    when: 'the payment is pending verification',
    place: { AmountPayStatus: 'Pending Verification' },
    can: [],
  },
  { when: 'the payment has no status', place: { AmountPayStatus: '' }, can: [] },
  {
    when: 'a date of a weekly session is due',
    place: { PaymentOption: '102', AmountPayStatus: 'Due' },
    can: ['canPay', 'canLeave'],
  },
  {
    when: 'an installment is due',
    place: { PaymentOption: 104, ShowPaymentButton: true },
    can: ['canPay', 'canAmend'],
  },
  {
    when: 'months are due',
    place: { PaymentOption: '101', AmountPayStatus: 'Due' },
    hasSubscription: true,
    can: ['canLeave'],
  },
  {
    when: 'months are paid without a subscription',
    place: { PaymentOption: 101, AmountPayStatus: 'Paid' },
    can: ['canLeave'],
  },
  {
    when: 'the months are paid by a subscription',
    place: { PaymentOption: 101, AmountPayStatus: 'Paid' },
    hasSubscription: true,
    can: [],
  },
])('allows $can for a session when $when', ({ place, hasSubscription = false, can }) => {
  expect(offered(sessionPlaceActions(place as EnrolmentRow, hasSubscription))).toEqual(can);
});

// Here amending needs an explicit true, where the first table needs only the absence of false.
// Amending and leaving both depend on `canPay`, so a monthly place offers nothing even when it's
// due.
it.each([
  { when: 'it is due', place: { AmountPayStatus: 'Due' }, can: ['canPay', 'canLeave'] },
  {
    when: 'the club allows amendments',
    place: { AmountPayStatus: 'Due', IsAllMembertoEditAmendsFees: true },
    can: ['canPay', 'canAmend', 'canLeave'],
  },
  {
    when: 'it is paid by the month',
    place: { AmountPayStatus: 'Due', PaymentOption: '101', IsAllMembertoEditAmendsFees: true },
    can: [],
  },
  {
    when: 'the payment has no status',
    place: { IsAllMembertoEditAmendsFees: true },
    can: [],
  },
])('allows $can for a school session when $when', ({ place, can }) => {
  expect(offered(schoolPlaceActions(place as BookedPlace))).toEqual(can);
});
