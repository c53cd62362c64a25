/*
 * Checks how a monthly selection changes as a person is chosen and days are tapped. `select`
 * starts an empty selection in March 2025 and applies the taps in order, each to the result of the
 * one before. The fixture mixes numbers and text as prices, and the expected fees have two
 * decimals.
 */
import type { Session } from '../../session/session-record.ts';
import { emptyMonthlySelection, selectionForPerson, withDayToggled } from './monthly-selection.ts';

/**
 * There is no price for three days, so that case expects neither a fee nor a plan.
 */
const session = {
  Days: 'Mon,Wed,Thu,Fri',
  StartDate: '2025-01-01',
  EndDate: '2025-06-30',
  AmountForOneDayPerWeekForMember: 40,
  AmountForTwoDayPerWeekForMember: '72.5',
  AmountForFourDayPerWeekForMember: '120',
  AmountForOneDayPerWeekForNonMember: '50.00',
  Stripe_OneDayMemberPlanId: 'member-1',
  Stripe_TwoDayMemberPlanId: 'member-2',
  Stripe_FourthDayMemberPlanId: 'member-4',
  Stripe_OneDayNonMemberPlanId: 'other-1',
} as Session;
const member = { IsEnable: true };
const inMarch = '2025-03-14';

const select = (days: readonly string[], payer: { IsEnable?: boolean } = member) =>
  days.reduce(
    (selection, day) => withDayToggled(session, payer, selection, day),
    selectionForPerson(session, payer, emptyMonthlySelection(session), inMarch),
  );

// Days come out in the session's order, not in tap order: 'Wed' then 'Mon' gives 'Mon,Wed'. A
// second tap on 'Wed' removes it and brings the price back to one day.
it.each([
  { taps: [], days: '', fee: undefined, planId: undefined },
  { taps: ['Wed'], days: 'Wed', fee: '40.00', planId: 'member-1' },
  { taps: ['Wed', 'Mon'], days: 'Mon,Wed', fee: '72.50', planId: 'member-2' },
  { taps: ['Wed', 'Mon', 'Wed'], days: 'Mon', fee: '40.00', planId: 'member-1' },
  { taps: ['Mon', 'Wed', 'Thu'], days: 'Mon,Wed,Thu', fee: undefined, planId: undefined },
  { taps: ['Fri', 'Mon', 'Wed', 'Thu'], days: session.Days, fee: '120.00', planId: 'member-4' },
])('costs $fee after taps on $taps', ({ taps, ...selected }) => {
  expect(select(taps)).toMatchObject({ month: { DBProp: 'Mar-2025' }, ...selected });
});

it('uses the non-member price for someone who is not a club member', () => {
  expect(select(['Mon'], {})).toMatchObject({ fee: '50.00', planId: 'other-1' });
});

it('starts again for another person', () => {
  // The two days chosen for the first person must not carry over.
  const forChild = selectionForPerson(session, {}, select(['Mon', 'Wed']), inMarch);
  expect(forChild).toMatchObject({ month: { DBProp: 'Mar-2025' }, days: '', fee: undefined });
});

it('has no month for another person if the session does not run this month', () => {
  // August is after the session's end, so only the month is cleared and 'Mon' stays.
  const forChild = selectionForPerson(session, {}, select(['Mon']), '2025-08-01');
  expect(forChild).toEqual({ ...select(['Mon']), month: undefined });
});

it("selects a session's only day automatically", () => {
  // No day is tapped here: the selection already has its day and fee.
  const onMondays = { ...session, Days: 'Mon' };
  expect(
    selectionForPerson(onMondays, member, emptyMonthlySelection(session), inMarch),
  ).toMatchObject({
    days: 'Mon',
    fee: '40.00',
  });
});
