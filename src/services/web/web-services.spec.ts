import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { mockRequests } from '../../testing/mock-requests.ts';
import { SharedServices } from '../settings/shared-services.ts';
import { EmailService } from './email-service.ts';
import { formEncoded } from './form-encoding.ts';
import { GraphQLClient } from './graphql-client.ts';
import { NestSuperadmin } from './nest/nest-superadmin.ts';

it.each([
  { when: 'a plain value', record: { Name: 'Ana Ruiz', Age: 31 }, form: 'Name=Ana+Ruiz&Age=31' },
  { when: 'text with signs of its own', record: { a: 'x&y=é\n' }, form: 'a=x%26y%3D%C3%A9%0A' },
  { when: 'a nested record', record: { a: { b: 1 } }, form: 'a%5Bb%5D=1' },
  { when: 'a list of records', record: { a: [{ b: 1 }] }, form: 'a%5B0%5D%5Bb%5D=1' },
  { when: 'a list of values', record: { a: ['x', 'y'] }, form: 'a%5B%5D=x&a%5B%5D=y' },
  { when: 'nothing', record: { a: undefined, b: null, c: '', d: [] }, form: 'a=&b=&c=' },
])('sends $when in a form as $form', ({ record, form }) => {
  expect(formEncoded(record)).toBe(form);
});

describe('the e-mail service', () => {
  const action = 'POST /email/umbraco/surface/CorvantisSurface/SendResetPasswordMail/';
  const recipient = { address: 'parent@club.example', name: 'Sam Hartley', parentClubKey: 'pc' };
  const sendNewPassword = () => TestBed.inject(EmailService).sendNewPassword(recipient, 'Ab3');

  beforeEach(() => TestBed.inject(SharedServices).setEmailUrl('/email/'));
  it('gets the fields in their order, and its answer is not read', async () => {
    const sent = mockRequests({ [action]: new Response('Thank you') });
    await sendNewPassword();
    expect(sent).toEqual([
      {
        endpoint: action,
        body:
          'CUSTOMER_EMAIL=parent%40club.example&CUSTOMER_NAME=Sam+Hartley&NEW_PASSWORD=Ab3' +
          '&CLUB_OR_PARENT_CLUB_ID=pc&TYPE_OF_ENTITY=0',
      },
    ]);
  });

  const noAnswer = new TypeError('Failed to fetch');
  const elsewhere = 'https://mail.example';

  it.each([
    { when: 'the browser hides the answer', origin: elsewhere, service: '', posted: true },
    { when: 'the service is away', origin: elsewhere, service: noAnswer, posted: false },
    { when: 'there is no answer from here', origin: '', service: '', posted: false },
  ])('counts a mail as posted when $when: $posted', async ({ origin, service, posted }) => {
    TestBed.inject(SharedServices).setEmailUrl(`${origin}/email/`);
    const post = action.replace('/', `${origin}/`);
    const sent = mockRequests({ [post]: noAnswer, [`HEAD ${origin}`]: service });
    const outcome = sendNewPassword().then(
      () => true,
      () => false,
    );
    expect(await outcome).toBe(posted);
    expect(sent.filter(({ endpoint }) => endpoint === post)).toHaveLength(1);
  });

  it('does not count a refused mail as posted', async () => {
    mockRequests({ [action]: new Response('No such action', { status: 404 }) });
    await expect(sendNewPassword()).rejects.toMatchObject({
      status: 404,
      answer: 'No such action',
    });
  });
});

it('asks the nest service at the address of the build', async () => {
  const endpoint = `GET ${clubSettings.production.nestURL}/superadmin/getparentclubpromotion?parentclub=pc`;
  mockRequests({ [endpoint]: { status: 200, data: { promotions: [] } } });
  expect((await TestBed.inject(NestSuperadmin).promotions('pc')).data).toEqual({ promotions: [] });
});

it('answers a GraphQL query from memory only when the caller allows it', async () => {
  const sent = mockRequests({ [`POST ${clubSettings.graphqlURL}`]: { data: { ladder: 'A' } } });
  const ask = (policy?: 'cache-first' | 'no-cache') =>
    TestBed.inject(GraphQLClient).query('query ladder { ladder }', {}, policy);
  await ask();
  expect(await ask('cache-first')).toEqual({ ladder: 'A' });
  expect(sent).toHaveLength(1);
  await ask('no-cache');
  await ask();
  expect(sent).toHaveLength(3);
});
