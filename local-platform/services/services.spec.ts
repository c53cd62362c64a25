/*
 * Calls the endpoints of the email, nest and GraphQL services directly, without a server or the
 * router, and checks their responses, the mailbox and the database. Each test gets a fresh demo
 * club and mailbox in `context`, so nothing that one test sends or registers shows up in the next.
 * The mailbox lists the newest message first, which the expected orders below rely on.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { RecordTree } from '../database/record-tree.ts';
import { demoClub } from '../demo-club/index.ts';
import { demoKeys } from '../demo-club/keys.ts';
import { Mailbox } from '../mailbox/mailbox.ts';
import type { ServiceContext, ServiceResponse } from './endpoint.ts';
import { services } from './index.ts';

const { parentClub, mia, kofi } = demoKeys;
const mails = '/umbraco/surface/CorvantisSurface';

let context: ServiceContext;

beforeEach(() => {
  // The endpoints and the mailbox share this one database, so both work on the same club.
  const database = new RecordTree(demoClub(new Date()));
  context = { database, mailbox: new Mailbox(database) };
});

/**
 * `endpoint` is a key of the service's table, with an optional query after it. The address must
 * match the key exactly, even in a final slash, because the router's search with stars doesn't run
 * here and `pathParams` stays empty.
 */
async function call(service: string, endpoint: string, body?: unknown): Promise<ServiceResponse> {
  const [address = '', query] = endpoint.split('?');
  const path = address.split(' ')[1]!;
  const request = { path, pathParams: [], query: new URLSearchParams(query), body, headers: {} };
  return services[service]![address]!(request, context);
}

describe('account emails', () => {
  // The name has two spaces on purpose: the greeting that the test expects has only one.
  const account = {
    CUSTOMER_NAME: 'Sam  Hartley',
    CLUB_OR_PARENT_CLUB_ID: parentClub,
    TYPE_OF_ENTITY: '0',
  };

  // The first two cases also cover lists of addresses. A comma without a space comes out as a
  // comma with one, and a comma at the end adds no empty recipient.
  it.each([
    {
      when: 'someone signs up',
      action: 'SendRegistrationMail',
      form: { CUSTOMER_EMAIL: 'Sam@club.example,office@qrn.example' },
      to: 'Sam@club.example, office@qrn.example',
      subject: 'Welcome to QRN',
    },
    {
      when: 'the club has no address of its own',
      action: 'SendSchoolSessionRegistrationMail/',
      form: { CUSTOMER_EMAIL: 'sam@club.example,' },
      to: 'sam@club.example',
      subject: 'Welcome to QRN school sessions',
    },
    {
      when: 'a password was reset',
      action: 'SendResetPasswordMail/',
      form: { CUSTOMER_EMAIL: 'sam@club.example', NEW_PASSWORD: 'aB3dE6gH' },
      to: 'sam@club.example',
      subject: 'Your new password for QRN',
    },
  ])('go to $to when $when', async ({ action, form, to, subject }) => {
    await call('email', `POST ${mails}/${action}`, { ...account, ...form });
    const [mail] = context.mailbox.messages();
    expect(mail).toMatchObject({ kind: 'mail', to, subject });
    expect(mail!.text).toMatch(/^Hello Sam Hartley,\n/);
    // The line breaks on both sides require the password to stand alone on its line. Only the form
    // for a reset has one.
    if ('NEW_PASSWORD' in form) expect(mail!.text).toContain(`\n${form.NEW_PASSWORD}\n`);
  });

  it('are not sent without an address', async () => {
    // `account` has no `CUSTOMER_EMAIL`, which the cases above add through `form`.
    const response = await call('email', `POST ${mails}/SendRegistrationMail`, account);
    expect(response.status).toBe(400);
    expect(context.mailbox.messages()).toEqual([]);
  });
});

describe('push notifications', () => {
  it('go to each device that the form lists', async () => {
    await call('email', `POST ${mails}/CreatePlatformEndpointAndPushNotification/`, {
      MembersTokenDetails: [{ MobileDeviceId: 'one' }, { MobileDeviceId: 'two' }],
      Message: 'A place is free',
      Subject: 'Notification',
      ParentclubKey: 'Admin',
    });
    // The second device comes first because its message is the newer one.
    expect(context.mailbox.messages().map(({ to }) => to)).toEqual(['two', 'one']);
  });

  it("go to the club's administrators with the member's text", async () => {
    await call('nest', 'POST /pushnotification/publish', {
      parentClubKey: parentClub,
      memberKey: 'blank',
      messegeHeader: 'string',
      messegeBody: 'We are late today',
      sentTo: 'admin',
    });
    expect(context.mailbox.messages()).toMatchObject([
      { kind: 'push', to: "The club's administrators", text: 'We are late today' },
    ]);
  });
});

describe('the nest service', () => {
  const promotions = 'GET /superadmin/getparentclubpromotion';

  it("returns a club's banners, or null if it has none", async () => {
    // `[{}, {}]` checks that there are exactly two promotions, whatever they contain.
    expect((await call('nest', `${promotions}?parentclub=${parentClub}`)).body).toMatchObject({
      status: 200,
      data: { dashboard: { enable: true }, promotions: [{}, {}] },
    });
    // An unknown club is no error: the status stays 200 and only the data is null.
    expect((await call('nest', `${promotions}?parentclub=other`)).body).toMatchObject({
      status: 200,
      data: null,
    });
  });

  it('registers a phone once, whatever characters its token has', async () => {
    // The token contains `/`, which separates the parts of a database path. Used as a key without
    // a change, it would spread the record over nested nodes, and the comparison below would fail.
    const device = { memberKey: mia, deviceToken: 'a.b/c#d', memberType: 'member' };
    await call('nest', 'POST /superadmin/device', device);
    await call('nest', 'POST /superadmin/device', device);
    const known = context.database.read(`LocalPlatform/Device/Nest/${mia}`);
    // One value after two calls shows that the second registration replaces the first instead of
    // adding to it.
    expect(Object.values(known!)).toEqual([device]);
  });
});

describe('the GraphQL server', () => {
  const query = (text: string, variables: object) =>
    call('graphql', 'POST /', { query: text, variables });

  it('returns only the requested fields', async () => {
    const text = `query details($parentclub: String!) {
      getOneSignalDetails(FirebaseParentClubKey: $parentclub) { FirebaseParentClubKey Unknown }
    }`;
    // `toEqual` fails on any additional field with a value, so this proves the selection. A
    // requested field that the record lacks must be present as null.
    expect((await query(text, { parentclub: parentClub })).body).toEqual({
      data: { getOneSignalDetails: { FirebaseParentClubKey: parentClub, Unknown: null } },
    });
    expect((await query(text, { parentclub: 'other' })).body).toEqual({
      data: { getOneSignalDetails: null },
    });
  });

  it('registers a device that has no player id and no platform yet', async () => {
    const text = `mutation addDevice($deviceInput: DeviceInput!) {
      addDevice(devicerInput: $deviceInput) { Device_id Player_id Firebase_id Platform_type }
    }`;
    // `Player_id` is missing and `Platform_type` is null, so the endpoint has to accept both forms
    // of "not known yet".
    const deviceInput = { AppType: 1, Device_id: 'phone', Firebase_id: mia, Platform_type: null };
    expect((await query(text, { deviceInput })).body).toMatchObject({
      data: { addDevice: { Device_id: 'phone', Firebase_id: mia, Platform_type: null } },
    });
    expect(context.database.read(`LocalPlatform/Device/GraphQL/${mia}/phone`)).toMatchObject({
      Firebase_id: mia,
    });
  });

  it('sends a group notification to each member', async () => {
    const text = `mutation notify($input: GroupUserNotify!) { notifyGroupUsers(input: $input) }`;
    const input = {
      userFirebaseIds: [mia, kofi],
      message: 'See you at five',
      heading: 'Junior Tennis',
      parentClub,
    };
    // The endpoint sets no status of its own. The router's `jsonResponse` then uses 200.
    expect((await query(text, { input })).status).toBeUndefined();
    // Kofi is last in the input, so his message is the newest and comes first.
    expect(context.mailbox.messages()).toMatchObject([
      { to: 'Kofi Osei', subject: 'Junior Tennis', text: 'See you at five' },
      { to: 'Mia Hartley', subject: 'Junior Tennis', text: 'See you at five' },
    ]);
  });

  it('names an unknown field and runs nothing else in the request', async () => {
    // The valid `addDevice` stands before the unknown field. If the fields ran one by one, the
    // device would already be stored when `castSpell` fails, so the names have to be checked
    // before anything runs.
    const text = `mutation { addDevice(devicerInput: {Device_id: "phone"}) { Device_id } castSpell }`;
    const response = await query(text, {});
    expect(response.status).toBe(501);
    expect(JSON.stringify(response.body)).toContain('castSpell');
    expect(context.database.read('LocalPlatform/Device')).toBeNull();
  });

  it('rejects an invalid query', async () => {
    // Text that can't be parsed gets 400, unlike the 501 for a valid query with an unknown field.
    expect((await query('{ broken', {})).status).toBe(400);
  });
});
