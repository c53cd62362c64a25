/*
 * Ties each method and path of the nest service to the function that answers it. The functions
 * written here take what they need from the request's query, body or path, then read or change
 * database records or hand a message to the mailbox. They wrap their result with `done`, or with
 * `refused` when a required field is missing. The other entries are imported functions with the
 * same signature, and the table at the end is what a caller looks requests up in.
 */
import { cardCheckout } from '../card-page/checkout.ts';
import type { Json } from '../database/record-tree.ts';
import { withoutMarkup } from '../html.ts';
import { registerDevice } from './devices.ts';
import type { Endpoint, Endpoints } from './endpoint.ts';
import { fieldsOf, textOf } from './fields.ts';
import { addresses } from './mail-addresses.ts';
import { done, refused } from './nest-answer.ts';
import { openVenues } from './offers.ts';
import { payNowWithoutCard } from './payments/pay-now.ts';
import { mailReceipt } from './payments/receipt.ts';
import { payDatesWithoutCard } from './payments/weekly-dates.ts';
import { countByActivity } from './session-counts.ts';
import { leaveMonthlySession, monthlySubscription } from './sessions/monthly.ts';
import { weeklyDiscounts } from './sessions/weekly-discounts.ts';

const parentClubPromotion: Endpoint = ({ query }, { database }) => {
  // A request without `parentclub` reads the path with an empty last part instead of failing.
  const banners = database.read(`LocalPlatform/Promotion/${query.get('parentclub') ?? ''}`);
  if (banners === null) return done(null);
  // Promotions are stored under keys but sent as a plain list, so their keys are lost. The other
  // fields go out unchanged next to that list.
  const { promotions, ...places } = fieldsOf(banners);
  return done({ ...places, promotions: Object.values(fieldsOf(promotions)) });
};

const device: Endpoint = ({ body }, { database }) => {
  const { memberKey, deviceToken } = fieldsOf(body);
  // An empty string counts as missing too, and nothing is registered in that case.
  if (!memberKey || !deviceToken) return refused('memberKey and deviceToken are needed');
  registerDevice(database, 'Nest', textOf(memberKey), textOf(deviceToken), body as Json);
  return done(true);
};

const publish: Endpoint = ({ body }, { mailbox }) => {
  const { sentTo, messegeBody } = fieldsOf(body);
  // The text 'admin' becomes a readable name, another recipient is shown as sent, and an empty
  // recipient means the message is for everybody.
  mailbox.push({
    to: sentTo === 'admin' ? "The club's administrators" : textOf(sentTo) || 'Everybody',
    subject: 'Message from a member',
    text: textOf(messegeBody),
  });
  return done(true);
};

const sessionCounts: Endpoint = ({ query }, { database }) => {
  const venues = openVenues(database, query.get('parentclub') ?? '');
  // The sessions of all venues are joined into one list first, so the count isn't split by venue.
  return done(countByActivity(venues.flatMap(({ sessions }) => sessions)));
};

/** Where addresses are on the map. One that the map service doesn't find has no position. */
const placeDetails: Endpoint = ({ body }, { database }) => {
  const positions = fieldsOf(database.read('LocalPlatform/Position'));
  const addresses = Object.values(fieldsOf(fieldsOf(body)['addressList'])).map(fieldsOf);
  return done(
    addresses.map((address) => {
      // The post code has to match a stored key exactly, including spaces and capitals.
      const location = positions[textOf(address['postCode'])];
      // `MapDetails` comes after the spread, so it replaces a value of that name in the request.
      return { ...address, MapDetails: location ? { location } : null };
    }),
  );
};

const notificationMail: Endpoint = ({ body }, { mailbox }) => {
  const { ToEmail, CCEmail, Subject, Message, ReplyTo } = fieldsOf(body);
  if (!ToEmail) return refused('ToEmail is needed');
  // Markup is removed from the message alone. The line about answers is added afterwards as plain
  // text.
  const text = withoutMarkup(textOf(Message));
  mailbox.mail({
    to: addresses(ToEmail, CCEmail),
    subject: textOf(Subject).trim(),
    text: ReplyTo ? `${text}\n\nAnswers go to ${textOf(ReplyTo)}` : text,
  });
  return done(true);
};

const loyaltyBalance: Endpoint = ({ path }, { database }) => {
  const balances = fieldsOf(database.read('LocalPlatform/LoyaltyBalance'));
  // The member is the last part of the path: '/loyalty/m1' gives 'm1'. `split` returns at least
  // one part here, which is why `!` holds. A member without a stored balance gets 0.
  return done({ updatedBalance: balances[path.split('/').pop()!] ?? 0 });
};

/**
 * Both push paths share one function. `cardCheckout` is called while this table is built, and what
 * it returns is the endpoint.
 */
export const nest: Endpoints = {
  'GET /superadmin/getparentclubpromotion': parentClubPromotion,
  'POST /superadmin/device': device,
  'POST /pushnotification/publish': publish,
  'POST /pushnotification/publishbulkpush': publish,
  'GET /session/sessionmemberappcount': sessionCounts,
  'GET /session/getmembermonthlyses': monthlySubscription,
  'PUT /session/removememberfrommonthly': leaveMonthlySession,
  'POST /session/createPaymentSession': cardCheckout('sessions'),
  'POST /session/createmonthlypaymentsession': cardCheckout('sessions'),
  'POST /session/termPayNowNoncardPayment': payNowWithoutCard,
  'GET /session/weekly/discounts': weeklyDiscounts,
  'POST /session/weekly/v1/paybynoncard': payDatesWithoutCard,
  'POST /session/sessionemail': mailReceipt,
  'POST /location/getplacedetails': placeDetails,
  'POST /messeging/notificationemail': notificationMail,
  'GET /loyalty/*': loyaltyBalance,
};
