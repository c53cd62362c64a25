/*
 * Tests which people the team page lists for each kind of session, and that it starts no read when
 * the path can't be built. The records are written before the sign-in and the page opens last, so
 * a test can change them afterwards to check that the list is live.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { TeamMember } from './team-member.ts';
import type { TeamSession } from './team-path.ts';

/**
 * Has no club, coach or session type, because a school session is found without them.
 */
const inSchool = { $key: 'red', SessionName: 'Red Group', ParentClubKey: 'pc' };
const atVenue = { ...inSchool, ClubKey: 'riverside', CoachKey: 'ben', SessionType: 'Group' };
/**
 * The keys of atVenue in the order of the database path.
 */
const venueTeam = 'Session/pc/riverside/ben/Group/red/Member';

let family: PayingFamily;
let page: ComponentFixture<TeamMember>;

const textsOf = (selector: string) =>
  [...(page.nativeElement as HTMLElement).querySelectorAll(selector)].map((element) =>
    element.textContent.trim(),
  );

async function open(Session?: TeamSession, TeamMemberType?: string): Promise<void> {
  page = await showPage(TeamMember, { Session, TeamMemberType });
}

beforeEach(async () => {
  family = new PayingFamily();
  const named = (FirstName: string) => ({ FirstName, LastName: 'Hartley', IsActive: true });
  // Only Mia is active. Leo is inactive and Noa has no such field, so both must be missing from
  // the list.
  family.database.records.write(venueTeam, {
    leo: { ...named('Leo'), IsActive: false },
    mia: named('Mia'),
    noa: { FirstName: 'Noa' },
  });
  family.database.records.write('SchoolSession/pc/red/Member', { eve: named('Eve') });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

// The cases with an empty team cover an unknown kind, an empty coach key and no session at all.
it.each<{ of: string; kind?: string; session?: TeamSession; team: string[] }>([
  { of: 'a session', session: atVenue, team: ['Mia Hartley'] },
  { of: 'a named session', kind: 'Session', session: atVenue, team: ['Mia Hartley'] },
  { of: 'a school session', kind: 'SchoolSession', session: inSchool, team: ['Eve Hartley'] },
  { of: 'something else', kind: 'Camp', session: atVenue, team: [] },
  { of: 'a session of an unknown coach', session: { ...atVenue, CoachKey: '' }, team: [] },
  { of: 'nothing', team: [] },
])('lists $team as the team of $of', async ({ kind, session, team }) => {
  await open(session, kind);
  expect(textsOf('.who')).toEqual(team);
  expect(textsOf('h2')).toEqual(session ? ['Red Group'] : []);
  // The text occurs in the paths of both venue and school sessions, so one check covers both
  // kinds.
  const isReading = family.database.openReads.some((path) => path.includes('Session/pc'));
  expect(isReading).toBe(team.length > 0);
});

it('adds people who join while the page is open', async () => {
  await open(atVenue);
  // Only Leo's flag changes, so he can appear only if the page still follows the records.
  family.database.records.write(`${venueTeam}/leo/IsActive`, true);
  await waitUntilStable(page);
  expect(textsOf('.who')).toEqual(['Leo Hartley', 'Mia Hartley']);
});
