import type { Endpoints } from '../endpoint.ts';
import { courtbooking } from './courtbooking.ts';
import { events } from './events.ts';
import { holidaycamp } from './holidaycamp.ts';
import { location } from './location.ts';
import { loyalty } from './loyalty.ts';
import { mail } from './mail.ts';
import { membership } from './membership.ts';
import { push } from './push.ts';
import { qvkids } from './qvkids.ts';
import { schoolsession } from './schoolsession.ts';
import { session } from './session.ts';
import { stripeconnect } from './stripeconnect.ts';
import { superadmin } from './superadmin.ts';
import { turnament } from './turnament.ts';
import { wallet } from './wallet.ts';

/**
 * Each file has the endpoints that start with its name, like the app's classes for this service.
 */
export const nest: Endpoints = {
  ...superadmin,
  ...session,
  ...courtbooking,
  ...events,
  ...schoolsession,
  ...holidaycamp,
  ...location,
  ...loyalty,
  ...mail,
  ...membership,
  ...push,
  ...turnament,
  ...wallet,
  ...qvkids,
  ...stripeconnect,
};
