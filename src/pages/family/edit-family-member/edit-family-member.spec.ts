/*
 * Renders the edit form for Leo on an in-memory database and checks what ends up in the records,
 * the toasts and the navigation. Before each test the database, the page and the count of returns
 * start anew; Leo's record is written and Sam signed in before the page is shown, since the form
 * fills itself from both. The save helper types the given values, submits and waits, so that a
 * test can check the outcome directly after it.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { enter, findField, showPage, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { EditFamilyMember } from './edit-family-member.ts';

const leo = {
  FirstName: 'Leo',
  LastName: 'Hartley',
  DOB: '2018-03',
  Gender: 'male',
  EmailID: 'leo@home',
  MedicalCondition: 'none',
  IsAnySplNeeds: true,
  SplNeedsDesc: 'Reads slowly',
  CanKidsLogin: true,
};
/**
 * The child's copy below the parent. A save has to reach 'Member/pc/riverside/leo' as well, so
 * some tests read both.
 */
const familyCopy = 'Member/pc/riverside/sam/FamilyMember/leo';

let database: MemoryDatabase;
let page: ComponentFixture<EditFamilyMember>;
/**
 * Goes up by one with each Navigation.pop: 1 means that the page has closed itself, 0 that it's
 * still open.
 */
let returns: number;

beforeEach(async () => {
  returns = 0;
  database = new MemoryDatabase();
  database.records.write(familyCopy, leo);
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: { pop: async () => returns++ } },
    ],
  });
  await signInSam();
  page = await showPage(EditFamilyMember, { familyMemberObj: { ...leo, Key: 'leo' } });
});

async function save(entered: Readonly<Record<string, string>> = {}): Promise<void> {
  for (const [label, value] of Object.entries(entered)) await enter(label, value);
  (page.nativeElement as HTMLElement)
    .querySelector<HTMLElement>('.footer .button:last-child')!
    .click();
  await waitUntilStable(page);
}

it('saves the changes, and keeps the special needs if their question is off', async () => {
  // The switch starts on because of leo.IsAnySplNeeds, so one click turns it off. The description
  // must survive that.
  findField('Does your child').click();
  await save({ 'First Name': 'Leon' });
  expect([returns, toasts()]).toEqual([1, ['Family Member Updated Successfully.']]);
  expect(database.records.read(familyCopy)).toMatchObject({
    FirstName: 'Leon',
    IsAnySplNeeds: false,
    SplNeedsDesc: 'Reads slowly',
    IsIncludeInLeaderBoard: false,
    CanKidsLogin: false,
  });
  expect(database.records.read('Member/pc/riverside/leo')).toMatchObject({ FirstName: 'Leon' });
});

it('keeps what the other parent has saved while the form was open', async () => {
  // Changes the record behind the open form. The wait lets the untouched field take over the new
  // value before the save sends it back.
  database.records.merge(familyCopy, { MedicalCondition: 'Nut allergy' });
  await waitUntilStable(page);
  await save({ 'First Name': 'Leon' });
  const details = { FirstName: 'Leon', MedicalCondition: 'Nut allergy' };
  expect(database.records.read(familyCopy)).toMatchObject(details);
  expect(database.records.read('Member/pc/riverside/leo')).toMatchObject(details);
});

it('accepts the saved email address, but only a valid new one', async () => {
  await save({ Email: 'leo@work' });
  expect([returns, toasts()]).toEqual([0, ['Enter correct email id']]);
  // 'leo@home' is accepted although 'leo@work' isn't, because it equals the saved address.
  await save({ Email: leo.EmailID });
  expect(returns).toBe(1);
});

it("stays open if the change can't be saved", async () => {
  allowLoggedError('A write failed');
  // With the writes failing, the page must not go back, and what was typed must still be in its
  // field.
  database.failingWrites = ['Member'];
  await save({ 'First Name': 'Leon' });
  expect([returns, toasts(), findField('First Name').value]).toEqual([
    0,
    ['Something went wrong...'],
    'Leon',
  ]);
});
