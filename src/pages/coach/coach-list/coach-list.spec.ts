/*
 * Tests the coach list with five coaches who differ in venue, activity and state. The page is
 * already open when a test begins, so later writes to the database show whether it follows
 * changes. Clicks on the cards show what is handed to the details page.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { coachesPath, defaultCoachPicture } from '../../../club/coach/coach-record.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { CoachList } from './coach-list.ts';

/**
 * Builds the venues of a coach by key: `at('riverside')` gives `{ Club: { riverside: { ClubKey:
 * 'riverside' } } }`.
 */
const at = (...ClubKeys: string[]) => ({
  Club: Object.fromEntries(ClubKeys.map((ClubKey) => [ClubKey, { ClubKey }])),
});
const works = { IsActive: true, ...at('riverside') };
const named = (FirstName: string, LastName: string) => ({ FirstName, LastName });
/**
 * Ana has three venues but may appear only once; her own `at` follows `works` and so replaces its
 * single venue. Cara has no venue, Dan is inactive and Eve has no `IsActive`, so these three are
 * left out.
 */
const coaches = {
  ana: { ...named('Ana', 'Ruiz'), ...works, ...at('riverside', 'parklane', 'hilltop') },
  ben: {
    ...named('Ben', 'Okoro'),
    ...works,
    Title: 'Head coach',
    ProfileImageUrl: '/ben.svg',
    Activity: { tennis: { ActivityName: 'Tennis' }, yoga: { ActivityName: 'Yoga' } },
    SchoolSession: { after: { Member: { leo: { IsActive: true } } } },
    Session: { red: { Member: { mia: { IsActive: true } } } },
  },
  cara: { ...named('Cara', 'Lund'), IsActive: true },
  dan: { ...named('Dan', 'Moss'), ...works, IsActive: false },
  eve: { ...named('Eve', 'Hall'), ...at('riverside') },
};

let family: PayingFamily;
let page: ComponentFixture<CoachList>;

/**
 * Gives each card as a list of texts: name, title and activities. A missing title or activity
 * remains as an empty text, which keeps the positions fixed.
 */
const cards = () =>
  findAll('.who').map((card) => [...card.children].map(({ textContent }) => textContent));

beforeEach(async () => {
  family = new PayingFamily();
  family.database.records.write(coachesPath('pc'), coaches);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(CoachList);
});

it('lists each active coach with a venue once, and follows changes', async () => {
  expect(cards()).toEqual([
    ['Ana Ruiz', '', ''],
    ['Ben Okoro', 'Head coach', 'Tennis, Yoga'],
  ]);
  // Changes one field of each record, so that Ana leaves the list and Dan joins it without
  // reopening the page.
  family.database.records.write(`${coachesPath('pc')}/ana/IsActive`, false);
  family.database.records.write(`${coachesPath('pc')}/dan/IsActive`, true);
  await waitUntilStable(page);
  expect(cards().map(([name]) => name)).toEqual(['Ben Okoro', 'Dan Moss']);
});

it("opens a coach over the tabs, with the list's picture but without the members they teach", () => {
  findAll('.card').forEach((card) => card.click());
  // Ana has no picture of her own, so the default appears here and also in what the details page
  // receives.
  expect(findAll('img.initials').map((picture) => picture.getAttribute('src'))).toEqual([
    defaultCoachPicture,
    '/ben.svg',
  ]);
  expect(family.opened).toMatchObject([
    ['CoachDetails', { coachInformation: { $key: 'ana', ProfileImageUrl: defaultCoachPicture } }],
    ['CoachDetails', { coachInformation: { $key: 'ben', ProfileImageUrl: '/ben.svg' } }],
  ]);
  // Checked separately, because `toMatchObject` above would ignore extra fields.
  expect(family.opened[1]?.[1]).not.toHaveProperty('coachInformation.Session');
  expect(family.opened[1]?.[1]).not.toHaveProperty('coachInformation.SchoolSession');
});
