/*
 * Adds map positions to a list of addresses, for the endpoint here and for other modules that
 * import `geocode`.
 */
import type { RecordTree } from '../../database/record-tree.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { ok } from './responses.ts';

/** `MapDetails` is null if the address can't be found. */
export function geocode(addresses: unknown, database: RecordTree) {
  const positions = fieldsOf(database.read('LocalPlatform/Position'));
  return Object.values(fieldsOf(addresses))
    .map(fieldsOf)
    .map((address) => {
      // The club name is used only if the post code is empty. A post code without a position isn't
      // looked up again by name.
      const location = positions[textOf(address['postCode']) || textOf(address['clubName'])];
      return { ...address, MapDetails: location ? { location } : null };
    });
}

const placeDetails: Endpoint = ({ body }, { database }) =>
  ok(geocode(fieldsOf(body)['addressList'], database));

export const location: Endpoints = { 'POST /location/getplacedetails': placeDetails };
