/*
 * Runs the sign-up page against an in-memory database and checks how its two drop-down lists
 * follow live changes. Each test starts with one visible type and two visible venues, so that the
 * page has already chosen "Club Member" and "Riverside". Tests then write to the database or
 * change a list, and wait for the page to catch up. Others cover the closed state, the clean-up
 * and the slides.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { Registration } from './registration.ts';

const club = { Label: 'Club Member', Value: 'Club', IsShow: true };
const school = { Label: 'School Member', Value: 'School', IsShow: true };
/**
 * Not shown, so "Club Member" is the only type on offer and is chosen without a tap.
 */
const camp = { Label: 'Holiday Camp', Value: 'Holiday Camp', IsShow: false };

let database: MemoryDatabase;
let page: ComponentFixture<Registration>;

beforeEach(async () => {
  // Venue a is disabled and b is hidden from sign-up, which leaves c and d. Venue c has no
  // VisibleatSignUpPage at all, and still counts as visible.
  database = new MemoryDatabase({
    ParentClub: { Type2: { pc: { RegistrationTypes: { club, camp } } } },
    Club: {
      Type2: {
        pc: {
          a: { ClubName: 'Closed', IsEnable: false },
          b: { ClubName: 'Hidden', IsEnable: true, VisibleatSignUpPage: 0 },
          c: { ClubName: 'Riverside', IsEnable: true },
          d: { ClubName: 'Park Lane', IsEnable: true, VisibleatSignUpPage: 1 },
        },
      },
    },
    School: { Type2: { pc: { oakfield: { SchoolName: 'Oakfield' } } } },
  });
  TestBed.configureTestingModule({
    providers: provideTestPhone(database),
  });
  TestBed.inject(SharedServices).setParentclubKey('pc');
  page = TestBed.createComponent(Registration);
  // Waits for both the club's record and the venues, so that no test starts on a half-loaded page.
  await vi.waitFor(() => expect(chosen()).toEqual(['Club Member', 'Riverside']));
});

/**
 * Queried anew on each call, because the list of places comes and goes with the type.
 */
const selects = () => [
  ...(page.nativeElement as HTMLElement).querySelectorAll<HTMLSelectElement>(
    '.type-and-place select',
  ),
];
const chosen = () => selects().map(({ selectedOptions }) => selectedOptions[0]?.label);

/**
 * Index 0 is the type and index 1 the place. The change event is needed because setting the value
 * from code fires none.
 */
function choose(index: number, value: string): void {
  const select = selects()[index] as HTMLSelectElement;
  select.value = value;
  select.dispatchEvent(new Event('change'));
}

it('offers the visible venues, and keeps the chosen one while it is available', async () => {
  // The empty value is the placeholder that comes before the venues.
  expect([...(selects()[1]?.options ?? [])].map(({ value }) => value)).toEqual(['', 'c', 'd']);
  choose(1, 'd');
  database.records.write('Club/Type2/pc/e', { ClubName: 'Hilltop', IsEnable: true });
  // The placeholder, c, d and the new e make four.
  await vi.waitFor(() => expect(selects()[1]?.options).toHaveLength(4));
  expect(chosen()).toEqual(['Club Member', 'Park Lane']);
  database.records.write('Club/Type2/pc/d/IsEnable', false);
  // With d gone, the choice falls back to the first venue left, which is c.
  await vi.waitFor(() => expect(chosen()).toEqual(['Club Member', 'Riverside']));
});

it('asks for the type again when the club changes its record', async () => {
  database.records.write('ParentClub/Type2/pc/RegistrationTypes/school', school);
  // With two types, none is chosen for the member. Without a type there are no places either, so
  // only one list remains.
  await vi.waitFor(() => expect(chosen()).toEqual(['Select Type']));
  choose(0, 'School');
  await vi.waitFor(() => expect(chosen()).toEqual(['School Member', 'Oakfield']));
  // The name has nothing to do with the types, but any change to the record resets the choice.
  database.records.write('ParentClub/Type2/pc/ParentClubName', 'QRN');
  await vi.waitFor(() => expect(chosen()).toEqual(['Select Type']));
});

it('says whom to ask if the club offers nothing to join', async () => {
  const contact = { ContactPhone: '0118 496 0200', ParentClubAdminEmailID: 'office@qrn.example' };
  // Replaces the whole record, so the registration types are gone and only the contact details
  // remain.
  database.records.write('ParentClub/Type2/pc', contact);
  const element = page.nativeElement as HTMLElement;
  await vi.waitFor(() => expect(element.textContent).toContain("You can't sign up in the app yet"));
  expect(element.querySelector('form')).toBeNull();
  expect([...element.querySelectorAll('a')].map(({ href }) => href)).toEqual([
    'tel:0118 496 0200',
    'mailto:office@qrn.example',
  ]);
});

it('stops all reads when the page closes', () => {
  // Makes sure that there are reads to stop. Otherwise the last check would pass even if the page
  // had read nothing.
  expect(database.openReads).not.toEqual([]);
  page.destroy();
  expect(database.openReads).toEqual([]);
});

it('disables its second slide until "Continue" is tapped', async () => {
  const element = page.nativeElement as HTMLElement;
  const slides = element.querySelectorAll<HTMLElement>('club-slide');
  // An inert slide can't be tapped or focused, which keeps the member out of fields that aren't in
  // view yet.
  const areInert = () => [...slides].map(({ inert }) => inert);
  await page.whenStable();
  expect(areInert()).toEqual([false, true]);
  element.querySelector('form')!.requestSubmit();
  // Checked without waiting, so the second slide has to be enabled as part of handling the submit
  // event.
  expect(areInert()).toEqual([false, false]);
});
