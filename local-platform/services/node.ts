import type { Endpoint, Endpoints } from './endpoint.ts';
import { fieldsOf, textOf } from './fields.ts';
import { currentOffers, openVenues, type Offer } from './offers.ts';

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

function summary({ Key, SessionName, CampName, StartDate, EndDate }: Offer) {
  return { Key, Name: SessionName ?? CampName, StartDate, EndDate };
}

export const node: Endpoints = {
  'POST /session/history': sessionHistory,
  'POST /schoolsession/history': schoolSessionHistory,
  'POST /holidaycamp/history': holidayCampHistory,
};
