/*
 * Checks the coach page from its input to its effects: the profile in two parts, and the buttons
 * that call, notify and email. The shared setup replaces the phone with a recorder, stores the
 * club and three records of the same member, and signs in. Tests pass a coach to `open`, tap
 * buttons by name, and compare the numbers called, the pages opened and the messages shown.
 */
import { TestBed } from '@angular/core/testing';
import type { Coach } from '../../../club/coach/coach-record.ts';
import { PhoneCalls } from '../../../phone/calls.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, tap, texts, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { CoachDetails } from './coach-details.ts';

/**
 * Has no date of birth, so the page is expected to give the age as `N.A`.
 */
const ben = {
  $key: 'ben',
  FirstName: 'Ben',
  LastName: 'Okoro',
  Gender: 'male',
  PhoneNumber: '0118 496 0201',
  EmailID: 'ben@qrn.example',
};
const person = { FirstName: 'Sam', LastName: 'Hartley', EmailID: 'sam@club.example' };

let family: PayingFamily;
let called: string[];

async function open(coach: Partial<Coach> | undefined): Promise<void> {
  await showPage(CoachDetails, { coachInformation: coach });
}

beforeEach(async () => {
  called = [];
  // Stands in for a phone that can make calls, and only notes the numbers.
  const calls = { canCall: () => true, call: (number: string) => called.push(number) };
  family = new PayingFamily();
  // The email test finds these three values again as the sender's name, the picture and the copy
  // address.
  family.database.records.write('ParentClub/Type2/pc', {
    ParentClubName: 'QRN',
    ParentClubAppIconURL: '/icon.svg',
    ParentClubAdminEmailID: 'office@qrn.example',
  });
  // The three records differ only in their phone number, which shows later which of them an email
  // was built from.
  family.database.records.write('Member/pc/riverside/sam', { ...person, PhoneNumber: '101' });
  family.database.records.write('SchoolMember/pc/sam', { ...person, PhoneNumber: '102' });
  family.database.records.write('HolidayCampMember/pc/sam', { ...person, PhoneNumber: '103' });
  TestBed.configureTestingModule({
    providers: [...family.providers, { provide: PhoneCalls, useValue: calls }],
  });
  await family.signIn();
});

it("shows the coach's profile in two parts", async () => {
  await open({ ...ben, Strengths: 'Patience', ShortDescription: 'Plays\nevery day' });
  expect(texts('section:first-of-type > :is(h2, p)')).toEqual(['Ben Okoro', 'male | Age N.A']);
  // `ShortDescription` is filled too but missing here, as it belongs to the other part. Fields
  // without a value get no heading.
  expect(texts('section:last-of-type :is(h2, dt, dd)')).toEqual([
    'Experience',
    'Strengths',
    'Patience',
  ]);
  await tap('About Me!');
  expect(texts('section:last-of-type :is(h2, dt)')).toEqual(['As a player', 'Short Desc']);
  // Compares the raw text, to prove that the line break survives.
  expect(findAll('dd')[0]!.textContent).toBe('Plays\nevery day');
});

it('calls the coach, and opens the page for a message to them', async () => {
  await open(ben);
  await tap('Call');
  await tap('Notify');
  expect(called).toEqual(['0118 496 0201']);
  // The page passes on the coach with the computed age. `toMatchObject` accepts further fields,
  // such as the picture that is added.
  expect(family.opened).toMatchObject([['Notify', { coachInformation: { ...ben, Age: 'N.A' } }]]);
});

// The last case carries both marks and expects 103, so the camp record takes precedence over the
// school record.
it.each([
  { who: 'a member', marks: {}, phone: '101' },
  { who: 'a school member', marks: { IsSchoolMember: true }, phone: '102' },
  {
    who: 'a camp member',
    marks: { IsHolidayCampMember: true, IsSchoolMember: true },
    phone: '103',
  },
])('starts an email from $who', async ({ marks, phone }) => {
  // Signs in again with the marks of this case, before the page opens.
  await signInSam(marks);
  await open(ben);
  await tap('Email');
  const [[name, { CoachDetails: mail }]] = family.opened as [[string, { CoachDetails: object }]];
  expect(name).toBe('Sendemail');
  // Comparing entries instead of objects also fixes the order of the fields.
  expect(Object.entries(mail)).toEqual([
    ['ToEmail', 'ben@qrn.example'],
    ['ToName', 'Ben Okoro'],
    ['ImagePath', '/icon.svg'],
    ['FromName', 'QRN'],
    ['FromEmail', expect.stringContaining('@')],
    ['Subject', ''],
    ['Message', `Dear Ben Okoro\n\n\nThanks,\nSam Hartley\nPh: ${phone}\nsam@club.example`],
    ['CoachName', 'Ben Okoro'],
    ['CoachKey', ''],
    ['PhoneNo', phone],
    ['MemberEmailId', 'sam@club.example'],
    ['Type', ''],
    ['Date', ''],
    ['ToUserEmail', 'sam@club.example'],
    ['ToUserName', 'Sam Hartley'],
    ['CCName', 'QRN'],
    ['CCEmail', 'office@qrn.example'],
  ]);
});

it("starts no email if the club's records can't be read", async () => {
  allowLoggedError("The records couldn't be read");
  // Set after the sign-in, so that only the read for the email fails.
  family.database.failingReads = ['ParentClub'];
  await open(ben);
  await tap('Email');
  expect(toasts()).toEqual(["We can't reach the club. Please try again."]);
  expect(family.opened).toEqual([]);
});

// Without a coach there are no buttons at all. An empty object gives three disabled ones, and a
// coach without phone number and email address keeps only the middle one.
it.each([
  { coach: undefined, shows: 'No coach chosen', enabled: [] },
  { coach: {}, shows: 'Age N.A', enabled: [false, false, false] },
  {
    coach: { ...ben, PhoneNumber: '', EmailID: undefined },
    shows: 'Ben Okoro',
    enabled: [false, true, false],
  },
])('shows $shows for $coach, with buttons $enabled', async ({ coach, shows, enabled }) => {
  await open(coach);
  expect(texts('main')[0]).toContain(shows);
  // Turns `disabled` round, so that true in a case means the button can be used.
  expect(findAll<HTMLButtonElement>('.ways button').map(({ disabled }) => !disabled)).toEqual(
    enabled,
  );
});
