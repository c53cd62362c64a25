/*
 * Answers the node service's requests for what a parent club offers and what a member has paid.
 * Each function reads its keys from the body, gets records from a shared module and shapes them
 * into the field names this service uses. The bodies have no common wrapper, so each has its own
 * top-level field. The help desk's endpoints join the same table.
 */
import type { Endpoint, Endpoints } from './endpoint.ts';
import { fieldsOf, textOf } from './fields.ts';
import { helpDesk } from './help-desk/conversations.ts';
import { venueFromRequest } from './memberships/membership-records.ts';
import { getMembershipType, getMembershipTypes } from './memberships/membership-types.ts';
import { currentOffers, type Offer, openVenues } from './offers.ts';
import { paidSessions } from './paid-sessions.ts';

// This isn't a typo: the service's API spells the field like this.
const parentClubOf = (body: unknown) => textOf(fieldsOf(body)['parentCLubKey']);

/**
 * Sessions stay grouped by venue here. A venue without open sessions is still listed, with an
 * empty list.
 */
const sessionHistory: Endpoint = ({ body }, { database }) => ({
  body: {
    clubDetails: openVenues(database, parentClubOf(body)).map(({ key, name, sessions }) => ({
      clubKey: key,
      clubName: name,
      sessionDetails: { sessions: sessions.map(summary) },
    })),
  },
});

const schoolSessionHistory: Endpoint = ({ body }, { database }) => ({
  body: {
    schoolSessions: currentOffers(database, 'SchoolSession', parentClubOf(body)).map(summary),
  },
});

const holidayCampHistory: Endpoint = ({ body }, { database }) => ({
  body: { holidayCamps: currentOffers(database, 'HolidayCamp', parentClubOf(body)).map(summary) },
});

const paymentHistory: Endpoint = ({ body }, { database }) => {
  const { ParentClubKey, MemberKey } = fieldsOf(body);
  // The payments sit in a list with a single entry, so a client reads them at `data[0].paid`.
  return {
    body: { data: [{ paid: paidSessions(database, textOf(ParentClubKey), textOf(MemberKey)) }] },
  };
};

/** Returns all types that the venue sells, or only the selected one. */
const membershipTypes: Endpoint = ({ body }, { database }) => {
  const venue = venueFromRequest(fieldsOf(body));
  // An empty key means that no type is selected. The response's field name changes with it, so a
  // client has to read the field that matches its request.
  const key = textOf(fieldsOf(body)['selectedSetupKey']);
  return {
    body: key
      ? { particularMembership: getMembershipType(database, venue, key) }
      : { eachMembershipDetails: getMembershipTypes(database, venue) },
  };
};

/**
 * Serves sessions and camps alike: the camp's name is used only when there is no session name. The
 * other fields of the record aren't sent.
 */
function summary({ Key, SessionName, CampName, StartDate, EndDate }: Offer) {
  return { Key, Name: SessionName ?? CampName, StartDate, EndDate };
}

/**
 * `helpDesk` is spread first, so an entry below with the same method and path would replace its
 * endpoint.
 */
export const node: Endpoints = {
  ...helpDesk,
  'POST /session/history': sessionHistory,
  'POST /schoolsession/history': schoolSessionHistory,
  'POST /holidaycamp/history': holidayCampHistory,
  'POST /membership/description': membershipTypes,
  'POST /PaymentHistory/GroupSessions': paymentHistory,
};
