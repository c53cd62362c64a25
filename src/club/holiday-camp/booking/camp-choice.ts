import type { Amount } from '../../money/money.ts';
import { campPrice } from '../camp-price.ts';
import { campSessions, includesSession, type KeyedCampSession } from '../camp-sessions.ts';
import type { ListedCamp } from '../listed-camp.ts';
import type { CampMember } from '../member-camp.ts';
import { type CampParticipant, paysAsMember } from './camp-participant.ts';

/** The camp, the person and the sessions that a member has chosen. */
export interface CampChoice {
  readonly camp: ListedCamp;
  readonly person: CampParticipant;
  /** In the order in which they were chosen. */
  readonly sessionKeys: readonly string[];
}

export function choicePrice({ camp, person, sessionKeys }: CampChoice): Amount {
  return campPrice(camp, sessionKeys, paysAsMember(person));
}

/** In the order in which they were chosen. */
export function chosenSessions({ camp, sessionKeys }: CampChoice): KeyedCampSession[] {
  const sessions = campSessions(camp);
  return sessionKeys.flatMap((chosen) => sessions.find(({ Key }) => Key === chosen) ?? []);
}

/** What the member still has to choose before the person can enrol. The member sees this text. */
export function missingChoice(
  { camp, person, sessionKeys }: Partial<CampChoice> & Pick<CampChoice, 'camp'>,
  place: CampMember | null | undefined,
): string | undefined {
  if (!person) return 'Please select a member';
  if (!sessionKeys?.length) return 'Please select a session';
  const booked = campSessions(camp).filter(({ Key }) => includesSession(place, Key));
  const isEnough = booked.length + sessionKeys.length >= Number(camp.MinSessionBooking || 0);
  if (!isEnough && !Number.isNaN(Number(camp.MinSessionBooking))) {
    return `Please select at least ${camp.MinSessionBooking} days/sessions.`;
  }
  return choicePrice({ camp, person, sessionKeys }) === undefined
    ? "The club hasn't set a price for this yet. Please contact the club."
    : undefined;
}
