import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { done } from './answer.ts';

/** Where addresses are on the map. One that the map service doesn't find has no position. */
const placeDetails: Endpoint = ({ body }, { database }) => {
  const positions = fieldsOf(database.read('LocalPlatform/Position'));
  const addresses = Object.values(fieldsOf(fieldsOf(body)['addressList'])).map(fieldsOf);
  return done(
    addresses.map((address) => {
      const location = positions[textOf(address['postCode']) || textOf(address['clubName'])];
      return { ...address, MapDetails: location ? { location } : null };
    }),
  );
};

export const location: Endpoints = { 'POST /location/getplacedetails': placeDetails };
