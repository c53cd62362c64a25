import type { Json } from '../../database/record-tree.ts';
import { registerDevice } from '../devices.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { venuesOf } from '../venues.ts';
import { done, refused } from './answer.ts';

const parentClubPromotion: Endpoint = ({ query }, { database }) => {
  const banners = database.read(`LocalPlatform/Promotion/${query.get('parentclub') ?? ''}`);
  if (banners === null) return done(null);
  const { promotions, ...places } = fieldsOf(banners);
  return done({ ...places, promotions: Object.values(fieldsOf(promotions)) });
};

const venues: Endpoint = ({ query }, { database }) =>
  done(venuesOf(database, query.get('parentKey') ?? ''));

const device: Endpoint = ({ body }, { database }) => {
  const { memberKey, deviceToken } = fieldsOf(body);
  if (!memberKey || !deviceToken) return refused('memberKey and deviceToken are needed');
  registerDevice(database, 'Nest', textOf(memberKey), textOf(deviceToken), body as Json);
  return done(true);
};

export const superadmin: Endpoints = {
  'GET /superadmin/getparentclubpromotion': parentClubPromotion,
  'GET /superadmin/venue': venues,
  'POST /superadmin/device': device,
};
