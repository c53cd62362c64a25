import type { Json } from '../../database/record-tree.ts';
import { registerDevice } from '../devices.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf, type Fields } from '../fields.ts';
import { done, refused } from './answer.ts';

const parentClubPromotion: Endpoint = ({ query }, { database }) => {
  const banners = database.read(`LocalPlatform/Promotion/${query.get('parentclub') ?? ''}`);
  if (banners === null) return done(null);
  const { promotions, ...places } = fieldsOf(banners);
  return done({ ...places, promotions: Object.values(fieldsOf(promotions)) });
};

/** Where the club plays now. */
const venues: Endpoint = ({ query }, { database }) => {
  const clubs = fieldsOf(database.read(`Club/Type2/${query.get('parentKey') ?? 'none'}`));
  return done(
    Object.entries(clubs)
      .map(([ClubKey, club]) => ({ ClubKey, ...fieldsOf(club) }))
      .filter(({ IsEnable }: Fields) => IsEnable === true),
  );
};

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
