import type { Endpoint, Endpoints } from './endpoint.ts';
import { fieldsOf, textOf } from './fields.ts';
import { currentOffers, openVenues, type Offer } from './offers.ts';
import { paidSessions } from './paid-sessions.ts';

// The field is spelled so.
const parentClubOf = (body: unknown) => textOf(fieldsOf(body)['parentCLubKey']);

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
  return {
    body: { data: [{ paid: paidSessions(database, textOf(ParentClubKey), textOf(MemberKey)) }] },
  };
};

function summary({ Key, SessionName, CampName, StartDate, EndDate }: Offer) {
  return { Key, Name: SessionName ?? CampName, StartDate, EndDate };
}

export const node: Endpoints = {
  'POST /session/history': sessionHistory,
  'POST /schoolsession/history': schoolSessionHistory,
  'POST /holidaycamp/history': holidayCampHistory,
  'POST /PaymentHistory/GroupSessions': paymentHistory,
};
