/*
 * Answers the membership requests for card accounts, discounts and checkout, and ties the
 * remaining paths to the membership modules. The lookups work out the venue from the query with
 * `venueFromRequest`, the helper that the membership modules share. The checkout trims the order
 * before it passes it to the shared card checkout.
 */
import { paymentSetupsPath } from '../../../src/club/payment/method/payment-setup.ts';
import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { type Fields, fieldsOf } from '../fields.ts';
import { membershipInfo } from '../memberships/info.ts';
import { venueFromRequest } from '../memberships/membership-records.ts';
import { discountsOn, getMembershipType } from '../memberships/membership-types.ts';
import {
  assignMonthly,
  monthlyAmounts,
  startMonths,
  subscribeMonthly,
} from '../memberships/monthly.ts';
import { ok } from './responses.ts';

/**
 * The activity's card account. Memberships without an activity use the first account at the venue.
 */
const gateways: Endpoint = ({ query }, { database }) => {
  // The query is turned into a plain object because the helper reads fields. If a name is
  // repeated, its last value counts.
  const { parentClubKey, clubKey } = venueFromRequest(Object.fromEntries(query));
  const code = query.get('activityCode');
  const activities = Object.keys(fieldsOf(database.read(`Activity/${parentClubKey}/${clubKey}`)));
  // '_blank' stands for no particular activity and lets all of the venue's activities through. Any
  // other code keeps just the activity with that key, and an unknown code gives an empty list.
  const methods = activities
    .filter((activity) => code === '_blank' || code === activity)
    .flatMap((ActivityKey) => {
      const keys = { ParentClubKey: parentClubKey, ClubKey: clubKey, ActivityKey };
      const setups = Object.entries(fieldsOf(database.read(paymentSetupsPath(keys))));
      // The two keys come after the spread, so they win over stored fields with the same names.
      return setups.map(([SetupKey, setup]) => ({ ...fieldsOf(setup), ActivityKey, SetupKey }));
    })
    .filter(
      ({ PaymentGatewayName, IsActive }: Fields) =>
        PaymentGatewayName === 'StripeConnect' && IsActive,
    );
  // The client gets a list even though it holds one account at most. Which one comes first depends
  // on the order of the activities and then of their setups.
  return ok(methods.slice(0, 1));
};

const discounts: Endpoint = ({ query }, { database }) => {
  const type = getMembershipType(
    database,
    venueFromRequest(Object.fromEntries(query)),
    query.get('setupKey') ?? '',
  );
  // The query parameter is spelled like this in the request, so correcting it here would lose the
  // option.
  const option = query.get('paymentOptiuonType');
  // An unknown type or label reaches `discountsOn` as undefined.
  return ok(discountsOn(type?.TimePayments.find(({ Label }) => Label === option)));
};

/** Leaves out the members' personal details, because the checkout is stored. */
const checkout: Endpoint = (request, context) => {
  const order = fieldsOf(request.body);
  const memberShipInfo = Object.values(fieldsOf(order['memberShipInfo'])).map((purchase) => {
    const { SetupKey, PaymentOptions, Name, activeMembers } = fieldsOf(purchase);
    const members = Object.values(fieldsOf(activeMembers)).map(fieldsOf);
    // Only named fields are copied, so a new field in the client's order is dropped here until it
    // is added to this list.
    return {
      SetupKey,
      PaymentOptions,
      Name,
      activeMembers: members.map(({ MemberKey, Key }) => ({ MemberKey, Key })),
    };
  });
  // The trimmed list comes after `...order` and so replaces the full one. The order's other fields
  // are passed on unchanged.
  return cardCheckout('memberships')({ ...request, body: { ...order, memberShipInfo } }, context);
};

export const membership: Endpoints = {
  'GET /membership/membershipinfo': membershipInfo,
  'GET /membership/paymentgateway': gateways,
  'GET /membership/discount': discounts,
  'POST /membership/createPaymentSession': checkout,
  'GET /membership/monthlymembershipmonths': startMonths,
  'POST /membership/assignmonthlymembership': assignMonthly,
  'GET /membership/paymentamountinformation': monthlyAmounts,
  'POST /membership/subscribemonthlymembership': subscribeMonthly,
};
