/*
 * Starts one platform on a demo club and calls its services over HTTP as the app would, then
 * compares the answers with the platform's database and mailbox. All tests share that platform, so
 * records and emails from one test are still there in the next. For this reason the tests compare
 * with values read beforehand, clear what they are about to check, or look at the newest email.
 * The helpers at the top build on each other: post carries askGraphQL and idToken, and apiKeys
 * turns an ID token into the keys that the group-sessions service asks for.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { demoClub } from '../demo-club/index.ts';
import { demoKeys } from '../demo-club/keys.ts';
import { demoSessions } from '../demo-club/sessions/sessions.ts';
import { startPlatform, type RunningPlatform } from '../server.ts';

const { parentClub, riverside, parkLane, ben, sam, mia, leo, noor } = demoKeys;

let platform: RunningPlatform;
beforeAll(async () => {
  // Port 0 lets the operating system pick a free port, so requests must be built from
  // platform.origin.
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterAll(() => platform.close());

async function get(path: string) {
  return (await fetch(platform.origin + path)).json();
}

async function post(path: string, body: object | string, headers: Record<string, string> = {}) {
  // The type of the body selects the encoding: text is sent as a form, an object as JSON.
  const isForm = typeof body === 'string';
  const response = await fetch(platform.origin + path, {
    method: 'POST',
    headers: {
      'Content-Type': isForm ? 'application/x-www-form-urlencoded' : 'application/json',
      ...headers,
    },
    body: isForm ? body : JSON.stringify(body),
  });
  return { status: response.status, body: await response.json() };
}

const askGraphQL = async (query: string, variables: object) =>
  (await post('/graphql', { query, variables })).body.data;

/** Signs in anonymously. */
async function idToken(): Promise<string> {
  return (await post('/identitytoolkit.googleapis.com/v1/accounts:signUp', {})).body.idToken;
}

/**
 * Exchanges an ID token for API keys. The result is null, not an empty list, if the token isn't
 * accepted.
 */
async function apiKeys(IdToken: string) {
  const response = await askGraphQL(
    `query authenticateUser($auth: AuthInput!) {
      authenticateUser(authCred: $auth) { AuthObj { AuthKey AuthValue } }
    }`,
    { auth: { IdToken, AppType: 1 } },
  );
  return response.authenticateUser.AuthObj as { AuthKey: string; AuthValue: string }[] | null;
}

describe('the counts of the home screen and the session list', () => {
  it('only include sessions that members can see', async () => {
    const sessions = `/Session/${parentClub}/${riverside}/${ben}/Group`;
    // Collects the same sessions from two services: the history gives the count at the venue, the
    // app count gives those for tennis and its juniors. Tennis has to be the first activity in the
    // answer.
    const counts = async () => {
      const request = { parentCLubKey: parentClub, loggedInType: 'admin', loggedInKey: sam };
      const { clubDetails } = (await post('/node/session/history', request)).body;
      const [tennis] = (await get(`/nest/session/sessionmemberappcount?parentclub=${parentClub}`))
        .data;
      const venue = clubDetails.find(({ clubKey }: { clubKey: string }) => clubKey === riverside);
      return {
        atTheVenue: venue.sessionDetails.sessions.length,
        tennis: tennis.sessionCount,
        juniors: tennis.category.find(
          (category: { ActivityCategoryName: string }) =>
            category.ActivityCategoryName === 'Juniors',
        ).sessionCount,
      };
    };
    // Counting before and after keeps the test independent of how many sessions the demo club has.
    const before = await counts();
    const offered = Object.entries(platform.database.read(sessions)!);
    const [key] = offered.find(([, { SessionName }]) => SessionName === 'Junior Tennis, Orange')!;

    // This hides the session for the rest of the file, as the database isn't reset between tests.
    platform.database.merge(`${sessions}/${key}`, { IsActive: false });

    // The hidden session belongs to the venue, to tennis and to the juniors, so each count drops
    // by exactly one.
    expect(await counts()).toEqual({
      atTheVenue: before.atTheVenue - 1,
      tennis: before.tennis - 1,
      juniors: before.juniors - 1,
    });
  });

  it('include current school sessions and camps', async () => {
    const request = { parentCLubKey: parentClub, filterType: 'present' };
    expect((await post('/node/schoolsession/history', request)).body.schoolSessions).toHaveLength(
      3,
    );
    expect((await post('/node/holidaycamp/history', request)).body.holidayCamps).toHaveLength(3);
  });
});

it('finds a venue on the map by its postcode, or returns null', async () => {
  // One postcode can be found and one can't, which shows that a failed lookup doesn't spoil the
  // rest of the answer.
  const addressList = [
    { clubKey: parkLane, postCode: 'PL4 8CD' },
    { clubKey: riverside, postCode: 'nowhere' },
  ];
  const { body } = await post('/nest/location/getplacedetails', { addressList });
  expect(body.data).toMatchObject([
    { clubKey: parkLane, MapDetails: { location: { lat: expect.any(Number) } } },
    { clubKey: riverside, MapDetails: null },
  ]);
});

it("returns a member's points, and 0 for a new member", async () => {
  expect((await get(`/nest/loyalty/${sam}`)).data.updatedBalance).toBeGreaterThan(0);
  // A member without points gets the number 0, so the app needs no special case for a missing
  // balance.
  expect((await get(`/nest/loyalty/${noor}`)).data.updatedBalance).toBe(0);
});

it('returns the same passcode each time for a paid camp session, and none for an unpaid one', async () => {
  const camp = '-DemoCamp1HalfTerm00';
  // Asks for the passcodes of all sessions this person has at the camp. The session keys come from
  // the database, so the person must have an enrolment there, paid or not.
  const ask = async (person: string) => {
    const sessions = `HolidayCamp/${parentClub}/${camp}/Member/${person}/Session`;
    const usercampdets = {
      ParentClubKey: parentClub,
      forFirebaseKey: person,
      holidayCampFirebaseKey: camp,
      sessionFirebaseKeys: Object.keys(platform.database.read(sessions)!),
    };
    const query = `query passcodes($usercampdets: UserPasscodeDetails!) {
      getAllEnrollementPasscodeHolidayCamp(attendanceInput: $usercampdets) { passcode message }
    }`;
    return (await askGraphQL(query, { usercampdets })).getAllEnrollementPasscodeHolidayCamp;
  };
  const [first] = await ask(mia);
  // The passcode is text of exactly four digits, which keeps any leading zeros.
  expect(first.passcode).toMatch(/^\d{4}$/);
  // Asking again must not create a new passcode, or one that was already shown would stop
  // matching.
  expect((await ask(mia))[0]).toEqual(first);
  expect((await ask(leo))[0]).toMatchObject({ passcode: '', message: 'Not paid yet' });
});

describe('the group-sessions service', () => {
  // Vitest runs the body of describe before beforeAll, so the platform isn't available yet. The
  // session's key and record therefore come from the demo data.
  const { key, record } = demoSessions(new Date()).red;
  const enrolUsers = { enrol_users: [{ member_id: leo, is_active: true }] };
  // Both endpoints take the same enrolment but name the keys of the club, venue and coach
  // differently, for example parentclub_key and ParentClubKey.
  const calls = [
    {
      path: '/group-sessions/session/updatetermenrolstatus',
      call: {
        parentclub_key: parentClub,
        session_club_key: record.ClubKey,
        coach_key: record.CoachKey,
        session_id: key,
        ...enrolUsers,
      },
    },
    {
      path: '/group-sessions/session/update_monthlyses_enrolstatus',
      call: {
        ParentClubKey: parentClub,
        ClubKey: record.ClubKey,
        CoachKey: record.CoachKey,
        session_id: key,
        ...enrolUsers,
      },
    },
  ];

  it.each(calls)(
    'records an enrolment at $path only for a signed-in app',
    async ({ path, call }) => {
      const enrolments = `LocalPlatform/GroupSession/${key}`;
      // The test runs once for each endpoint on the same session. Without this reset, the second
      // run would find the first run's enrolment.
      platform.database.write(enrolments, null);
      const keys = (await apiKeys(await idToken()))!;
      // The platform returns several named keys, and the one for this service is recognised by the
      // end of its name.
      const apiKey = keys.find(({ AuthKey }) => AuthKey.endsWith('/group-session'))!.AuthValue;

      expect((await post(path, call)).status).toBe(403);
      expect((await post(path, call, { 'x-api-key': 'guessed' })).status).toBe(403);
      const unknown = { ...call, session_id: 'unknown' };
      // With a valid key the request gets past the 403 and fails on the session instead, which
      // gives 404.
      expect((await post(path, unknown, { 'x-api-key': apiKey })).status).toBe(404);
      // None of the three refused calls may leave a record behind.
      expect(platform.database.read(enrolments)).toBeNull();

      expect((await post(path, call, { 'x-api-key': apiKey })).status).toBe(200);
      expect(platform.database.read(enrolments)).toEqual({
        [leo]: { member_id: leo, is_active: true },
      });
    },
  );

  it('gives no API keys to an app that is not signed in', async () => {
    // A bad token still gets a normal GraphQL answer, with null in place of the keys.
    expect(await apiKeys('no token')).toBeNull();
  });
});

describe('emails about sessions', () => {
  it('go to the office and the coach, and say who has enrolled', async () => {
    const form = new URLSearchParams({
      FromName: 'QRN',
      ToEmail: 'tennis@qrn.example',
      CCEmail: 'ben@qrn.example',
      CCEmail2: '',
      Subject: 'Session Enrolment: Ben Okoro',
      Message: 'Thank you for your enrolment.',
      MemberName: 'Mia Hartley',
      SessionName: 'Junior Tennis, Red',
      Day: 'Tue,Thu',
      Time: '17:05',
    });
    const path = '/email/umbraco/surface/CorvantisSurface/SessionEnrollMentMail/';
    await post(path, form.toString());
    // The mailbox lists the newest email first, so this is the one just sent.
    const [mail] = platform.mailbox.messages();
    expect(mail).toMatchObject({
      to: 'tennis@qrn.example, ben@qrn.example',
      subject: 'Session Enrolment: Ben Okoro',
    });
    // The sentence about the enrolment must open the text, hence the anchor at the start of the
    // pattern.
    expect(mail!.text).toMatch(/^Mia Hartley has enrolled in Junior Tennis, Red\.\n/);
  });

  it('say who has booked which sessions of a camp', async () => {
    const form = new URLSearchParams({
      ToEmail: 'camps@qrn.example',
      CCEmail: 'office@qrn.example',
      Subject: 'Holidaycamp Enrolment: Summer Fun',
      MemberName: 'Mia Hartley',
      CampName: 'Summer Fun',
      VenueName: 'Riverside - ',
      NumberOfSession: '2 Sessions Enrolled',
      SessionDetails: 'Morning: 5-Aug,Afternoon: 6-Aug',
    });
    const path = '/email/umbraco/surface/CorvantisSurface/HolidayCampEnrollMentMailAdvanced/';
    await post(path, form.toString());
    const [mail] = platform.mailbox.messages();
    expect(mail?.to).toBe('camps@qrn.example, office@qrn.example');
    expect(mail?.text).toMatch(/^Mia Hartley has booked a place in Summer Fun\.\n/);
    // The service tidies up the form's values: it puts a space after the comma between sessions
    // and drops the dash that trails the venue's name.
    expect(mail?.text).toContain('Morning: 5-Aug, Afternoon: 6-Aug\nWhere: Riverside\n');
  });

  it("send a member's question to the coach, but not without an address", async () => {
    const question = { Subject: ' Session Query: Ben', Message: 'Dear Ben,\n\nIs there a place?' };
    const to = { ToEmail: 'ben@qrn.example', CCEmail: 'tennis@qrn.example' };
    const path = '/nest/messeging/notificationemail';
    // Earlier tests have already sent emails, so the refused request is checked against this count
    // instead of zero.
    const before = platform.mailbox.messages().length;

    expect((await post(path, new URLSearchParams(question).toString())).status).toBe(400);
    expect(platform.mailbox.messages()).toHaveLength(before);

    await post(path, new URLSearchParams({ ...question, ...to }).toString());
    // The subject arrives with a space in front and is stored without it, while the message's line
    // breaks are kept.
    expect(platform.mailbox.messages()[0]).toMatchObject({
      to: 'ben@qrn.example, tennis@qrn.example',
      subject: 'Session Query: Ben',
      text: question.Message,
    });

    // Form fields are flat text, so the list index is part of the name and the flag is the word
    // true.
    const copy = { 'Members[0][MemberEmail]': 'sam@club.example', IsSendCopyToMember: 'true' };
    await post(path, new URLSearchParams({ ...question, ...to, ...copy }).toString());
    // The member's address is added after those of the coach and the office.
    expect(platform.mailbox.messages()[0]?.to).toMatch(/, sam@club\.example$/);
  });
});
