import { gatewayAccount } from '../../../src/club/payment/method/payment-setup.ts';
import { newKey } from '../../database/record-tree.ts';
import { cardAccount } from '../cards/card-account.ts';
import { customerPath } from '../cards/card-store.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { kidsAppSetupPath, kidsLoginPath } from '../kids-app/logins.ts';
import { cancelKidsSubscription, subscribeToKidsApp } from '../kids-app/subscribe.ts';
import { subscriptionMethods } from '../sessions/subscribe.ts';
import { badRequest, ok } from './responses.ts';

const cardCustomer: Endpoint = ({ query }, { database }) => {
  const [account, member] = [query.get('stripeConnectedAccountId'), query.get('parentKey')];
  if (!account || !member) return badRequest('stripeConnectedAccountId and parentKey are required');
  const ID = database.read(customerPath(account, member));
  return ok(ID === null ? null : { ID });
};

/** Creates the member's customer at the card account for the activity's subscriptions. */
const createCardCustomer: Endpoint = ({ body }, { database }) => {
  const sent = fieldsOf(body);
  const account = gatewayAccount(subscriptionMethods(database, sent)[0])?.UserId;
  const member = textOf(sent['parentMemberKey']);
  if (!account || !member) return badRequest("The club can't take card payments for this.");
  const path = customerPath(account, member);
  if (database.read(path) === null) database.write(path, `customer${newKey()}`);
  return ok(true);
};

/** The response is the account itself, without `ok`. */
const cardConfiguration: Endpoint = () => ({ body: cardAccount });

/** The club's fees for the kids' app, or null if it doesn't offer the app. */
const offer: Endpoint = ({ pathParams: [parentClub = ''] }, { database }) =>
  ok(database.read(kidsAppSetupPath(parentClub)));

/** The response is the login itself, without `ok`. It is empty for a child without a login. */
const loginStatus: Endpoint = ({ pathParams: [child = ''] }, { database }) => ({
  body: database.read(kidsLoginPath(child)) ?? {},
});

export const qvkids: Endpoints = {
  'DELETE /qvkids/subscription/*/*': cancelKidsSubscription,
  'GET /qvkids/checkstatus/*': offer,
  'GET /qvkids/loginstatus/*': loginStatus,
  'GET /qvkids/setup/*': offer,
  'GET /qvkids/stripememberId': cardCustomer,
  'POST /qvkids/paybystripeconnect': subscribeToKidsApp,
  'POST /qvkids/stripeConfig': cardConfiguration,
  'POST /qvkids/useraccount': createCardCustomer,
};
