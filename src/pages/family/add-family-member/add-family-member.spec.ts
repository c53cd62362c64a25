/*
 * Fills in the form for a new child and checks the stored records, the toasts and the page that
 * follows. `open` sets up the database, the request answers and a navigation that only records its
 * calls, and `create` enters values and taps the send button. Together the tests cover parents who
 * belong to a venue, with and without the kids' app, a failing app check, and parents who are
 * school members.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { StoredUser } from '../../../club/member/account/login-record.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { enter, findField, showPage, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { AddFamilyMember } from './add-family-member.ts';

/**
 * The request by which the page asks about the kids' app. `open` takes its answer under this key.
 */
const check = 'GET /nest/qvkids/checkstatus/pc';
/**
 * Venue members are expected to be offered the first two and school members the third. The last
 * one, with `IsShow` false, is offered to neither.
 */
const types = {
  a: { Label: 'Member', Value: 'Club', IsShow: true },
  b: { Label: 'Guest', Value: 'Nonmember', IsShow: true },
  c: { Label: 'School', Value: 'School', IsShow: true },
  d: { Label: 'Camp', Value: 'Holiday Camp', IsShow: false },
};
/**
 * The password is here so that a test can prove it isn't passed on to the next page.
 */
const sam = { FirstName: 'Sam', LastName: 'Hartley', PhoneNumber: '07700900101', Password: 'his' };
/**
 * The keys are the labels of the form's fields, as `enter` looks them up.
 */
const mia = {
  'First Name': 'Mia',
  'Last Name': 'Hartley',
  Month: '06',
  Year: '2015',
  Gender: 'female',
  'Medical Conditions': 'none',
};
/**
 * Complete for a parent at a venue. `mia` alone lacks the type and is refused.
 */
const member = { ...mia, 'Membership Type': 'Member' };

let database: MemoryDatabase;
let page: ComponentFixture<AddFamilyMember>;
let opened: unknown[][];

async function open(answers: object, user: Partial<StoredUser> = {}): Promise<void> {
  mockRequests({ ...answers });
  opened = [];
  database = new MemoryDatabase({
    ParentClub: { Type2: { pc: { RegistrationTypes: types } } },
    Member: { pc: { riverside: { sam } } },
    SchoolMember: { pc: { sam } },
  });
  const navigation = {
    // `push` returns the new length, which the page takes as a sign that the next page has opened.
    // With a falsy result it would go back as well, and `opened` would get a second entry.
    setRoot: async (...page: unknown[]) => opened.push(page),
    pop: async () => opened.push(['back']),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: navigation },
    ],
  });
  // Has to come before the page is shown, which reads the signed-in person as it is created.
  await signInSam(user);
  page = await showPage(AddFamilyMember);
}

async function create(entered: Readonly<Record<string, string>> = {}): Promise<void> {
  // One at a time and in the given order, as a person would fill them in.
  for (const [label, value] of Object.entries(entered)) await enter(label, value);
  (page.nativeElement as HTMLElement)
    .querySelector<HTMLElement>('.footer .button:last-child')!
    .click();
  await waitUntilStable(page);
}

/** The form ignores further taps for a second after it has been sent. */
const afterDoubleTapGuard = () => new Promise((resolve) => setTimeout(resolve, 1000));

/**
 * Leaves out the first option, which isn't one of the membership types.
 */
const options = (label: string) =>
  [...(findField(label) as HTMLSelectElement).options]
    .slice(1)
    .map((option) => option.label.trim());
/**
 * Counts the records under a path, with 0 for a path that doesn't exist.
 */
const peopleAt = (root: string) => Object.keys(database.records.read(root) ?? {}).length;
const added = 'Family member added successfully.';

// An answer with any data means that the club has the app, and null means that it doesn't.
it.each([
  { when: "has the kids' app", data: {}, next: 'FamilyCreationSuccess' },
  { when: "has no kids' app", data: null, next: 'back' },
])('adds a child and then goes to "$next" if the club $when', async ({ data, next }) => {
  await open({ [check]: { status: 200, data } });
  expect(options('Membership Type')).toEqual(['Member', 'Guest']);
  // Refused, because the child's name is missing. The parent's record then changes while the form
  // is half filled in, and the contact name typed here must survive that.
  await create({ 'Emergency Contact Name': 'Alex Hartley' });
  database.records.merge('Member/pc/riverside/sam', { FirstName: 'Samuel' });
  await waitUntilStable(page);
  await create(member);

  const [[name, parameters]] = opened as [[string, { memberObj: { Key: string } }]];
  expect([name, opened.length, toasts()]).toEqual([next, 1, [added]]);
  const [key = ''] = Object.keys(database.records.read('Member/pc/riverside/sam/FamilyMember')!);
  // The date of birth is put together from year and month: 2015 and 06 give "2015-06". The
  // emergency number wasn't typed; it comes from Sam's record.
  expect(database.records.read(`Member/pc/riverside/${key}`)).toMatchObject({
    DOB: '2015-06',
    IsEnable: true,
    EmergencyNumber: '07700900101',
    EmergencyContactName: 'Alex Hartley',
  });
  // Going back passes no parameters, so the rest applies only to the kids' app.
  if (!parameters) return;
  expect(parameters).toMatchObject({
    memberObj: { FirstName: 'Mia', Key: key, newaddedmemberkey: key, ParentKey: 'sam' },
    selectedChild: { Key: key },
    familyMember: { $key: 'sam', FirstName: 'Samuel' },
  });
  // Searches the whole text, so test data that happens to contain these letters would fail here
  // too.
  expect(JSON.stringify(parameters)).not.toContain('his');
});

it("adds no second child if the parent taps again after the kids' app check fails", async () => {
  allowLoggedError("Couldn't check whether the club has the kids' app");
  await open({ [check]: new Error('no connection') });
  await create(member);
  // The form has been cleared and filled again from the parent's record.
  expect(findField('Emergency Number').value).toBe('07700900101');
  // A tap within that second would be ignored, and the second toast expected below would never
  // appear.
  await afterDoubleTapGuard();
  await create({ 'Last Name': 'Corrected' });
  // The two people are Sam and the one child. Nothing was opened, so the form is still on screen.
  expect([peopleAt('Member/pc/riverside'), opened]).toEqual([2, []]);
  expect(toasts()).toEqual([added, 'Please enter first name']);
});

it('stays open and empty to add another child if the parent is a school member', async () => {
  const keys = { ParentClubKey: 'pc', ClubKey: '', MemberKey: 'sam' };
  await open({}, { IsSchoolMember: true, UserInfo: [keys] });
  expect(options('Membership Type')).toEqual(['School']);
  // Sam's record has a phone number here too, but it isn't filled in for a school member.
  expect(findField('Emergency Number').value).toBe('');
  await create(mia);
  // A refused form keeps what was entered, so the next step adds just the missing type.
  expect([toasts(), findField('First Name').value]).toEqual([['Please select member type'], 'Mia']);
  await create({ 'Membership Type': 'School' });
  expect([peopleAt('SchoolMember/pc'), opened, toasts()]).toEqual([2, [], [added]]);
  await afterDoubleTapGuard();
  // The parent corrects the name of the child who has just been added.
  await create({ 'First Name': 'Maya' });
  // The form was cleared after the first child, so a first name alone isn't enough to add another.
  expect(peopleAt('SchoolMember/pc/sam/FamilyMember')).toBe(1);
  // No wait is needed here, because the attempt before it was refused and never sent.
  await create({ ...mia, 'First Name': 'Leo', 'Membership Type': 'School' });
  expect(peopleAt('SchoolMember/pc/sam/FamilyMember')).toBe(2);
});
