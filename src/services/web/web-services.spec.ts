/*
 * Checks form encoding and the services that talk to the email, nest and GraphQL servers, without
 * a network. Most tests prepare responses with `mockRequests`, which replaces `fetch` and matches
 * a request by its method and full address. They then call a service from `TestBed` and check its
 * result, or the list of sent requests. The last test has its own `fetch` that doesn't respond, to
 * check the time limit.
 */
import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { mockRequests } from '../../testing/mock-requests.ts';
import { SharedServices } from '../settings/shared-services.ts';
import { EmailService } from './email-service.ts';
import { formEncoded } from './form-encoding.ts';
import { GraphQLClient } from './graphql-client.ts';
import { NestSuperadmin } from './nest/nest-superadmin.ts';
import type { HttpError } from './web-requests.ts';

// Brackets in the names of nested fields are percent-encoded too: `a[b]` becomes `a%5Bb%5D`. In
// the last case, undefined, null and '' each leave a name with an empty value, but the empty list
// adds nothing, so there is no `d`.
it.each([
  { what: 'plain values', record: { Name: 'Ana Ruiz', Age: 31 }, form: 'Name=Ana+Ruiz&Age=31' },
  { what: 'special characters', record: { a: 'x&y=é\n' }, form: 'a=x%26y%3D%C3%A9%0A' },
  { what: 'a nested record', record: { a: { b: 1 } }, form: 'a%5Bb%5D=1' },
  { what: 'a list of records', record: { a: [{ b: 1 }] }, form: 'a%5B0%5D%5Bb%5D=1' },
  { what: 'a list of values', record: { a: ['x', 'y'] }, form: 'a%5B%5D=x&a%5B%5D=y' },
  { what: 'empty values', record: { a: undefined, b: null, c: '', d: [] }, form: 'a=&b=&c=' },
])('encodes $what in a form as $form', ({ record, form }) => {
  expect(formEncoded(record)).toBe(form);
});

describe('the email service', () => {
  // Must equal the sent method and address exactly, including the last slash. Otherwise the mock
  // responds with status 501.
  const action = 'POST /email/umbraco/surface/CorvantisSurface/SendResetPasswordMail/';
  const recipient = { address: 'parent@club.example', name: 'Sam Hartley', parentClubKey: 'pc' };
  const sendNewPassword = () => TestBed.inject(EmailService).sendNewPassword(recipient, 'Ab3');

  beforeEach(() => TestBed.inject(SharedServices).setEmailUrl('/email/'));
  it('gets the fields in order, and may respond with plain text', async () => {
    const sent = mockRequests({ [action]: new Response('Thank you') });
    await sendNewPassword();
    // The form is compared as text, so a changed order of fields fails here even if the values are
    // the same.
    expect(sent).toEqual([
      {
        endpoint: action,
        body:
          'CUSTOMER_EMAIL=parent%40club.example&CUSTOMER_NAME=Sam+Hartley&NEW_PASSWORD=Ab3' +
          '&CLUB_OR_PARENT_CLUB_ID=pc&TYPE_OF_ENTITY=0',
      },
    ]);
  });

  // `mockRequests` throws a prepared `Error`, so `fetch` rejects as it does in a browser when it
  // gets no response.
  const failedFetch = new TypeError('Failed to fetch');
  const otherOrigin = 'https://mail.example';

  // Each POST fails in the same way, and only the HEAD request to the origin differs. An empty
  // string is a successful response to it. For the app's own origin, `isReachableDespiteCors`
  // returns false without a request.
  it.each([
    { when: 'CORS hides its response', origin: otherOrigin, server: '', isSent: true },
    { when: "it can't be reached", origin: otherOrigin, server: failedFetch, isSent: false },
    { when: "it shares the app's origin", origin: '', server: '', isSent: false },
  ])('counts an email as sent if $when: $isSent', async ({ origin, server, isSent }) => {
    TestBed.inject(SharedServices).setEmailUrl(`${origin}/email/`);
    const post = action.replace('/', `${origin}/`);
    const sent = mockRequests({ [post]: failedFetch, [`HEAD ${origin}`]: server });
    const outcome = sendNewPassword().then(
      () => true,
      () => false,
    );
    expect(await outcome).toBe(isSent);
    // The check after the failure must not post the form again, because the member could get two
    // emails.
    expect(sent.filter(({ endpoint }) => endpoint === post)).toHaveLength(1);
  });

  // The body isn't JSON, so the error keeps it as text.
  it('fails if it responds with an error status', async () => {
    mockRequests({ [action]: new Response('No such action', { status: 404 }) });
    await expect(sendNewPassword()).rejects.toMatchObject({
      status: 404,
      body: 'No such action',
    } satisfies Partial<HttpError>);
  });
});

it("calls the nest service at the address in the build's settings", async () => {
  const endpoint = `GET ${clubSettings.nestURL}/superadmin/getparentclubpromotion?parentclub=pc`;
  mockRequests({ [endpoint]: { status: 200, data: { promotions: [] } } });
  expect((await TestBed.inject(NestSuperadmin).promotions('pc')).data).toEqual({ promotions: [] });
});

// The count shows which calls reach the server: the first query makes 1, "cache-first" adds none,
// "no-cache" makes 2, and a query without a policy makes 3. So the default doesn't read the cache,
// although its result is stored there.
it('returns a cached GraphQL result only for "cache-first" queries', async () => {
  const sent = mockRequests({ [`POST ${clubSettings.graphqlURL}`]: { data: { ladder: 'A' } } });
  const query = (policy?: 'cache-first' | 'no-cache') =>
    TestBed.inject(GraphQLClient).query('query ladder { ladder }', {}, policy);
  await query();
  expect(await query('cache-first')).toEqual({ ladder: 'A' });
  expect(sent).toHaveLength(1);
  await query('no-cache');
  await query();
  expect(sent).toHaveLength(3);
});

it.each([
  { service: 'the nest service', ask: () => TestBed.inject(NestSuperadmin).promotions('pc') },
  { service: 'the GraphQL server', ask: () => TestBed.inject(GraphQLClient).query('{ a }', {}) },
])('waits a minute for $service', async ({ ask }) => {
  const clock = new AbortController();
  // The test controls this signal, so it can end the minute at once instead of waiting.
  const timeout = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(clock.signal);
  globalThis.fetch = (_, { signal } = {}) =>
    new Promise((_, reject) => {
      // The promise settles only through the signal. A request sent without one would stay
      // pending, and the test would fail.
      signal?.addEventListener('abort', () => reject(new Error('No response')));
    });
  // The expectation is attached before the abort, so the rejection is already handled when it
  // comes.
  const response = expect(ask()).rejects.toThrow('No response');
  // The service may do asynchronous work before its request. An abort that came before the
  // listener was added would be missed.
  await vi.waitFor(() => expect(timeout).toHaveBeenCalledExactlyOnceWith(60_000));
  clock.abort();
  await response;
});
