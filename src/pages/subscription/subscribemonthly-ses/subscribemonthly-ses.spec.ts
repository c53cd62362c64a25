/*
 * Pays for a month with a newly entered card, and checks what is sent, shown and opened when the
 * payment succeeds, is declined or must not start. The price and status in the place's current
 * record are set against the months that the page was given. Each test opens the page through
 * openPage, which also fills in a valid card, so a test need only change what matters to it and
 * tap Continue.
 */
import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { enterCard } from '../../../testing/card.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, findField, showPage, tap, toasts } from '../../../testing/screen.ts';
import { squadMonths, squadPlace } from '../../../testing/squad-months.ts';
import { SubscribemonthlySes } from './subscribemonthly-ses.ts';

const nest = clubSettings.nestURL;
const gateways = `GET ${nest}/session/paymentgateway?activityKey=tennis&clubKey=riverside&parentClubKey=pc`;
const tokens = `POST ${clubSettings.cardTokenURL}`;
const subscribe = `POST ${nest}/session/subscribemonthlysession`;

/**
 * A new card needs the key for its token, so this account has a SharedSecret and no UserId.
 */
const method = { Properties: { one: { SharedSecret: 'key' } } };

let family: PayingFamily;
let sent: readonly SentRequest[];

beforeEach(async () => {
  allowLoggedError('The payment was not confirmed');
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

/**
 * Leaves out the lookup of the payment methods, which comes first, so the list holds what Continue
 * has caused.
 */
const requested = () => sent.map(({ endpoint }) => endpoint).slice(1);

interface Change {
  readonly methods?: readonly object[];
  /** The platform's responses, one for each attempt. */
  readonly responses?: unknown[];
  readonly parameters?: object;
  /** The current record of the place. */
  readonly place?: Json;
}

async function openPage({ methods = [method], responses = [], ...more }: Change): Promise<void> {
  let token = 0;
  // The getters give a new value for each request. Spreading this object into another would read
  // them once, and the second attempt would get token-1 again.
  sent = mockRequests({
    [gateways]: { status: 200, data: methods },
    get [tokens]() {
      return { id: `token-${++token}` };
    },
    get [subscribe]() {
      // Takes the response out of the test's own array, so an array serves one test. The declined
      // payment uses up the 400 first, and the second tap gets the 200.
      return responses.shift();
    },
  });
  const place = 'Session/pc/riverside/ben/Group/squad/Member/mia';
  // A given place replaces the whole record and isn't merged with squadPlace, so a test must list
  // each field it relies on.
  family.database.records.write(place, more.place ?? squadPlace);
  await showPage(SubscribemonthlySes, { ...squadMonths, ...more.parameters });
  await enterCard();
}

it('uses a new token after a declined payment, and keeps the entered card', async () => {
  await openPage({ responses: [{ status: 400 }, { status: 200, type: 'ANY' }] });
  await tap('Continue');
  expect(toasts()).toEqual(['Payment declined, please try again...']);
  expect(findField('Card number').value).toBe('4242424242424242');
  expect(family.opened).toEqual([]);

  await tap('Continue');
  expect(family.opened).toEqual([['reset']]);
  const requests = sent.filter(({ endpoint }) => endpoint === subscribe);
  // A declined token isn't sent again: the second attempt has token-2 for the same amount and
  // member.
  expect(requests).toMatchObject([
    { body: { source: 'token-1', amount: '34.00', memberKey: 'mia' } },
    { body: { source: 'token-2', amount: '34.00', memberKey: 'mia' } },
  ]);
  // The card's number must not reach the platform, which gets the token instead.
  expect(JSON.stringify(requests)).not.toContain('4242');
});

it('takes no payment if the club has changed the price, and reloads the start page', async () => {
  // The amount due is now 30.00, which differs from the price the page was opened with. The empty
  // list of requests shows that the payment stops before a token is made.
  const MonthlySession = { 'Mar-2027': { AmountPayStatus: 'Due', AmountDue: '30.00' } };
  await openPage({ place: { IsActive: true, MonthlySession } });
  await tap('Continue');
  expect([toasts(), requested()]).toEqual([['Squad, Mar-2027 has changed price.'], []]);
  expect(family.opened).toEqual([['reset']]);
});

// The endpoints show how far each attempt gets. A paid or subscribed month stops it before the
// token, and a missing month stops it after. Once the subscription request has been sent without
// an answer, the outcome is unknown, so the toast must not call the payment declined. The toast's
// type is unknown because one case has a matcher in place of a string.
it.each<{ when: string; number?: string; change?: Change; endpoints: string[]; toast: unknown }>([
  {
    when: 'a field is empty',
    number: '',
    endpoints: [],
    toast: 'Please enter all fields',
  },
  {
    when: 'the club has no card account',
    change: { methods: [] },
    endpoints: [],
    toast: 'Payment is not available, please try again...',
  },
  {
    when: 'another phone has subscribed',
    change: { place: { IsSubScribed: 1 } },
    endpoints: [],
    toast: 'Squad, Mar-2027 is already being paid by card.',
  },
  {
    when: 'the month has been paid on another phone',
    change: {
      place: { IsActive: true, MonthlySession: { 'Mar-2027': { AmountPayStatus: 'Paid' } } },
    },
    endpoints: [],
    toast: 'Squad, Mar-2027 has already been paid.',
  },
  {
    when: 'no month was chosen',
    change: { parameters: { Sessions: [] } },
    endpoints: [tokens],
    toast: 'Payment declined, please try again...',
  },
  {
    when: 'the platform does not respond',
    change: { responses: [new TypeError('Failed to fetch')] },
    endpoints: [tokens, subscribe],
    toast: expect.stringContaining('may have gone through'),
  },
])('shows "$toast" when $when', async ({ number, change = {}, endpoints, toast }) => {
  await openPage(change);
  // Compared with undefined because the empty string is a value to enter: it clears the number
  // that openPage has filled in.
  if (number !== undefined) await enter('Card number', number);
  await tap('Continue');
  expect(toasts()).toEqual([toast]);
  expect(requested()).toEqual(endpoints);
  expect(family.opened).toEqual([]);
});
