/*
 * Turns a family's session places into the cards of the dashboard. A weekly place gives one card
 * per date that is both shown and present; any other place gives a single card. Both kinds start
 * from familyCard and then add their payment state, read from the date for a weekly card and from
 * the place otherwise.
 */
import {
  type DateOfPlace,
  type EnrolmentRow,
  isDueMonth,
} from '../../../../../club/enrolment/enrolment-rows.ts';
import {
  paymentState,
  type PaymentState,
} from '../../../../../club/payment/amounts/payment-state.ts';
import { paymentKind } from '../../../../../club/session/session-record.ts';
import { dateText } from '../../../../../services/calendar/date-text.ts';
import { safeFlatMap } from '../../../../../services/lists/safe-flat-map.ts';
import { withDetail } from '../../../../../services/texts/joined-texts.ts';
import { type FamilyCard, familyCard } from '../../family-card.ts';

/** The card for a place in a session. A weekly place has a card for each date. */
export interface SessionCardData extends FamilyCard<EnrolmentRow> {
  readonly date?: DateOfPlace;
}

export function sessionCards(places: readonly EnrolmentRow[]): SessionCardData[] {
  return safeFlatMap(places, (place) =>
    paymentKind(place) === 'weekly'
      ? (place.WeeklySession ?? [])
          .filter(({ IsShow, IsPresent }) => IsShow && IsPresent)
          .map((date) => dateCard(place, date))
      : placeCard(place),
  );
}

/**
 * Lists the days with spaces in place of commas, so 'Mon,Wed' reads 'Mon Wed'.
 */
function placeCard(place: EnrolmentRow): SessionCardData {
  const { Days, StartTime, EndTime, SessionName } = place;
  return {
    ...familyCard(place, {
      when: [Days?.replaceAll(',', ' '), StartTime, EndTime],
      what: [SessionName, coachAndVenue(place)],
    }),
    payment: placePayment(place),
  };
}

/**
 * Day, times and payment come from the date, while the coach and venue come from the place.
 */
function dateCard(place: EnrolmentRow, date: DateOfPlace): SessionCardData {
  const { SessionDate, Day, StartTime, EndTime, TransactionDate } = date;
  const { SessionName } = place;
  const card = familyCard(place, {
    when: [dateText(SessionDate, 'DD-MMM'), Day, StartTime, EndTime],
    what: [withDetail(SessionName, date.SessionName), coachAndVenue(place)],
  });
  // The id has to come after the spread to replace the one from familyCard. Cards for several
  // dates of one place would otherwise share an id.
  return {
    ...card,
    id: `${card.id} ${date.Key}`,
    date,
    payment: paidOn(paymentState(date), TransactionDate),
  };
}

/**
 * Weekly places don't get here from sessionCards, since their dates carry the payment. They and
 * unknown kinds would give undefined.
 */
function placePayment(place: EnrolmentRow): PaymentState | undefined {
  const state = paymentState(place);
  switch (paymentKind(place)) {
    case 'term':
      return paidOn(state, place.TransactionDate);
    case 'installments':
      // The button flag alone decides here; the state worked out above isn't used.
      return place.ShowPaymentButton
        ? { kind: 'due', amount: place.FullInstallmentAmount }
        : { kind: 'paid' };
    case 'monthly':
      if (state?.kind === 'paid') return { ...state, on: place.TransactionDate };
      // An empty list of months counts as paid too, because some() finds nothing due in it.
      // Without a list, the subscription decides.
      if (place.MonthlySession && !place.MonthlySession.some(isDueMonth)) return { kind: 'paid' };
      return Number(place.IsSubScribed) === 1
        ? { kind: 'scheduled', amount: place.AmountDue }
        : state;
    default:
      return undefined;
  }
}

/**
 * Adds the day of payment only to a paid state that has a date. Anything else passes through
 * unchanged.
 */
function paidOn(state: PaymentState | undefined, date: string | undefined) {
  return state?.kind === 'paid' && date ? { ...state, on: dateText(date, 'DD-MMM') } : state;
}

/**
 * Leaves out a missing name together with its separator, so a place without a coach shows just the
 * club.
 */
function coachAndVenue({ CoachName, ClubName }: EnrolmentRow): string {
  return [CoachName, ClubName].filter(Boolean).join(' · ');
}
