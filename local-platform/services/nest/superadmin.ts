/*
 * Answers requests for a parent club's promotions and venues, and registers devices for push
 * messages. Each answer is wrapped with `ok` or `badRequest`.
 */
import { registerDevice } from '../devices.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { venuesOf } from '../venues.ts';
import { badRequest, ok } from './responses.ts';

const parentClubPromotion: Endpoint = ({ query }, { database }) => {
  const banners = database.read(`LocalPlatform/Promotion/${query.get('parentclub') ?? ''}`);
  // A club without a promotion record gets null as its data, not an object with an empty list.
  if (banners === null) return ok(null);
  // The keyed promotions become a list, and the remaining settings stay beside it.
  const { promotions, ...settings } = fieldsOf(banners);
  return ok({ ...settings, promotions: Object.values(fieldsOf(promotions)) });
};

const venues: Endpoint = ({ query }, { database }) =>
  ok(venuesOf(database, query.get('parentKey') ?? ''));

const device: Endpoint = ({ body }, { database }) => {
  const { memberKey, deviceToken } = fieldsOf(body);
  // Checked before registering, so an incomplete request changes nothing.
  if (!memberKey || !deviceToken) return badRequest('memberKey and deviceToken are required');
  registerDevice(database, 'Nest', textOf(memberKey), textOf(deviceToken), fieldsOf(body));
  return ok(true);
};

export const superadmin: Endpoints = {
  'GET /superadmin/getparentclubpromotion': parentClubPromotion,
  'GET /superadmin/venue': venues,
  'POST /superadmin/device': device,
};
