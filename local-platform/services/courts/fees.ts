/*
 * Works out what floodlights and guests add to the price of a court order. Both endpoints read the
 * club's keys and the slots from the request body, add a fee to each slot and answer with these
 * slots and their exact total. The floodlight fees come from the activity's booking setup, and the
 * price for a guest has a record of its own.
 */
import { exactSum } from '../../../src/club/money/money.ts';
import type { ActivityKeys } from '../../../src/club/payment/method/payment-setup.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import type { Endpoint } from '../endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { ok } from '../nest/responses.ts';
import { courtsOf, getBookingSetup } from './court-records.ts';

/** The first hour that needs floodlights. */
const DUSK = 17;

/**
 * The path has no club key, so one price holds for the activity at all clubs of the parent club.
 */
export function guestPricePath(parentClub: string, activity: string): string {
  return `LocalPlatform/GuestPrice/${parentClub}/${activity}`;
}

/** 0 by day, and on a court without floodlights. */
function floodlightFee(
  database: RecordTree,
  activity: ActivityKeys,
  courtKey: string,
  startHour: unknown,
  isMember: boolean,
): number {
  const court = courtsOf(database, activity).find(({ $key }) => $key === courtKey);
  // Only the start counts: a slot from 16:30 to 17:30 costs nothing extra, one from 17:00 does.
  if (court?.FloodLight !== 'Yes' || Number(startHour) < DUSK) return 0;
  const { FloodLightMemberFees, FloodLightNonMemberFees } =
    getBookingSetup(database, activity) ?? {};
  return exactSum([isMember ? FloodLightMemberFees : FloodLightNonMemberFees]).toNumber();
}

export const floodlightCost: Endpoint = ({ body }, { database }) => {
  const order = fieldsOf(body);
  const activity = activityIn(order);
  const slot = slotsIn(order['floodlightdata']).map((one) => ({
    ...one,
    floodlightfees: floodlightFee(
      database,
      activity,
      textOf(one['CourtKey']),
      one['StartHour'],
      order['IsMember'] === 'true',
    ),
  }));
  return ok({ floodLightFees: exactSum(slot.map((one) => one.floodlightfees)).toNumber(), slot });
};

export const guestCost: Endpoint = ({ body }, { database }) => {
  const order = fieldsOf(body);
  const { ParentClubKey, ActivityKey } = activityIn(order);
  // Without a usable price, guests are free.
  const price = Number(database.read(guestPricePath(ParentClubKey, ActivityKey))) || 0;
  // Guests pay for each slot. At a price of 3, two guests add 6 to a slot, and 12 to an order of
  // two slots.
  const guestprice = price * Number(order['NoofGuest']);
  const slot = slotsIn(order['Guestdata']).map((one) => ({ ...one, guestprice }));
  return ok({ guestfees: exactSum(slot.map((one) => one.guestprice)).toNumber(), slot });
};

function activityIn({ ParentClubKey, ClubKey, ActivityKey }: Fields): ActivityKeys {
  return {
    ParentClubKey: textOf(ParentClubKey),
    ClubKey: textOf(ClubKey),
    ActivityKey: textOf(ActivityKey),
  };
}

/**
 * `Object.values` takes the slots from a list or from a record with any keys.
 */
function slotsIn(sent: unknown): Fields[] {
  return Object.values(fieldsOf(sent)).map(fieldsOf);
}
