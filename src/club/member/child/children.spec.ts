/*
 * Runs Children against an in-memory database and checks what ends up in a child's own record and
 * in the copy under the parent's FamilyMember. The tests add or change a child through the
 * service, then read both paths back. Where a case needs copies that differ, the test edits the
 * records directly before the change. Every test starts with a new database.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { DATABASE } from '../../../services/cloud/database.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import type { PersonKeys } from '../person-record.ts';
import { childForm, type ChildForm } from './child-record.ts';
import { Children } from './children.ts';

const sam: PersonKeys = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
};
/**
 * The empty clubKey matches how school members are stored: their path is built from the parent
 * club alone, here SchoolMember/pc/grace.
 */
const grace: PersonKeys = { ...sam, kind: 'school member', clubKey: '', memberKey: 'grace' };
const tomas: PersonKeys = { ...grace, kind: 'holiday-camp member', memberKey: 'tomas' };
const mia = {
  FirstName: 'Mia',
  LastName: 'Hartley',
  DOB: '2015-06',
  Gender: 'female',
  EmergencyNumber: '07700900123',
  EmergencyContactName: 'Sam Hartley',
  MedicalCondition: 'none',
};
const edited: ChildForm = {
  ...mia,
  FirstName: 'Mia May',
  EmailID: 'mia@club.example',
  IsAnySplNeeds: false,
  SplNeedsDesc: '',
  IsSchoolMeals: true,
  ChildSchool: 'Oakfield',
  IsIncludeInLeaderBoard: false,
};

let database: MemoryDatabase;
let children: Children;
const read = (path: string) => database.records.read(path);

// The database has to be provided before Children is injected, since the service gets its
// dependencies at that moment.
beforeEach(() => {
  database = new MemoryDatabase();
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  children = TestBed.inject(Children);
});

// IsEnable needs both a parent of kind 'member' and the type 'Club', so the school and
// holiday-camp rows expect false although they choose 'Club'.
it.each([
  {
    parent: sam,
    type: 'Club',
    root: 'Member/pc/riverside',
    fields: { ClubKey: 'riverside', IsEnable: true, SignedUpType: 1 },
  },
  {
    parent: sam,
    type: 'Nonmember',
    root: 'Member/pc/riverside',
    fields: { ClubKey: 'riverside', IsEnable: false, SignedUpType: 1 },
  },
  {
    parent: grace,
    type: 'Club',
    root: 'SchoolMember/pc',
    fields: { IsEnable: false, SignedUpType: 2, SignUpUnder: 2, IsSchoolMember: true },
  },
  {
    parent: tomas,
    type: 'Club',
    root: 'HolidayCampMember/pc',
    fields: { IsEnable: false, SignedUpType: 3, SignUpUnder: 3, IsHolidayCampMember: true },
  },
])('saves two equal copies when a $parent.kind adds a child as "$type"', async (row) => {
  const { parent, type, root, fields } = row;
  await children.add('mia', mia, parent, type === 'Club');
  const own = database.records.read<object>(`${root}/mia`)!;
  expect(own).toMatchObject({ ...mia, ...fields, ParentKey: parent.memberKey, IsChild: true });
  // toMatchObject ignores extra fields, so this line is what notices a SignUpUnder on the child of
  // an ordinary member.
  expect('SignUpUnder' in own).toBe('SignUpUnder' in fields);
  expect(read(`${root}/${parent.memberKey}/FamilyMember/mia`)).toEqual(own);
});

it('adds only one child if the first try fails for one of the copies', async () => {
  allowLoggedError('A write failed');
  const childKey = children.newKey();
  // The family copy lies below this path, so one of the two writes fails while the child's own
  // path stays writable.
  database.failingWrites = ['Member/pc/riverside/sam'];
  expect(await children.add(childKey, mia, sam, true)).toBeUndefined();
  expect([read(''), document.querySelector('.toast')?.textContent]).toEqual([
    null,
    'Something went wrong...',
  ]);
  database.failingWrites = [];
  await children.add(childKey, mia, sam, true);
  // The parent's node exists only because the family copy was written below it. A second child
  // would show up as a third key.
  expect(Object.keys(read('Member/pc/riverside') ?? {}).sort()).toEqual([childKey, 'sam'].sort());
});

describe('changing a child', () => {
  const own = 'Member/pc/riverside/mia';
  const inFamily = 'Member/pc/riverside/sam/FamilyMember/mia';

  it('updates both copies and keeps their other fields', async () => {
    // Added as a non-member, so both copies start with IsEnable false. The merge below then sets
    // it to true in the own record only, and the edit must leave that difference in place.
    const child = await children.add('mia', mia, sam, false);
    database.records.merge(own, { IsEnable: true, Session: { red: { IsActive: true } } });
    await children.change('mia', edited, sam);
    expect(read(own)).toMatchObject({
      FirstName: 'Mia May',
      // A membership has since made the child a club member.
      IsEnable: true,
      Session: { red: { IsActive: true } },
      UpdatedDate: child?.UpdatedDate,
    });
    // School answers go only to the family copy.
    expect(read(`${own}/ChildSchool`)).toBeNull();
    expect(read(inFamily)).toMatchObject({
      FirstName: 'Mia May',
      ChildSchool: 'Oakfield',
      CanKidsLogin: false,
      IsEnable: false,
      CreateDate: child?.CreateDate,
    });
  });

  it('adds missing dates and a missing user id, but no other missing fields', async () => {
    // CreateDate is kept only if UpdatedDate exists too. Here it doesn't, so '5' is replaced and
    // both dates get the time of the edit. There is no own record either, so the details come from
    // the family copy alone.
    database.records.write(inFamily, { FirstName: 'Mia', LastName: 'Hartley', CreateDate: '5' });
    await children.change('mia', edited, sam);
    const copy = database.records.read<Record<string, string>>(inFamily)!;
    expect([copy['PhoneNumber'], copy['UserID'], copy['CreateDate']]).toEqual([
      undefined,
      '',
      copy['UpdatedDate'],
    ]);
  });

  // The ClubKey in the family copy decides where the own record is looked up: 'parklane' leads to
  // Member/pc/parklane/mia, although the parent is still at riverside.
  it("saves in a moved child's own record, and keeps what the club has changed there", async () => {
    await children.add('mia', mia, sam, true);
    const record = { ...database.records.read<object>(own)!, ClubKey: 'parklane' };
    const moved = 'Member/pc/parklane/mia';
    const corrected = { MedicalCondition: 'nut allergy', IsActive: false };
    database.records.write(own, null);
    database.records.write(moved, { ...record, ...corrected });
    database.records.merge(inFamily, { ClubKey: 'parklane' });

    const details = await firstValueFrom(children.details('mia', sam));
    expect(details).toMatchObject({ FirstName: 'Mia', ...corrected });
    // The spread of the loaded details comes after the edited values and overrides them, as if the
    // parent had opened the form and changed only the emergency number. IsActive isn't in the
    // form; it reaches both copies through the hidden fields.
    await children.change('mia', { ...edited, ...childForm(details!), EmergencyNumber: '07' }, sam);
    const saved = { ...corrected, EmergencyNumber: '07', ClubKey: 'parklane' };
    expect([read(moved), read(inFamily)]).toMatchObject([saved, saved]);
    // A save based on the parent's venue would have created a second record here.
    expect(read(own)).toBeNull();
  });

  // Without a family copy, the change stops before writing. Otherwise the edit alone would create
  // new records for the child.
  it("doesn't restore a child whose account has been deleted", async () => {
    expect(await children.change('mia', edited, sam)).toBe(false);
    expect(read('')).toBeNull();
  });
});
