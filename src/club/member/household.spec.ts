/*
 * Checks how a member's record becomes the household that pages pass on: children get their keys,
 * passwords disappear, and ChildMember depends on whether the person is a child.
 */
import { householdOf } from './household.ts';
import type { Person } from './person-record.ts';

const sam: Person = { FirstName: 'Sam', LastName: 'Hartley', Password: 'secret', IsChild: false };
const FamilyMember = {
  mia: { FirstName: 'Mia', LastName: 'Hartley', Password: 'hers' },
  leo: { FirstName: 'Leo', LastName: 'Hartley' },
};

it('lists the children with their keys, and leaves out all passwords', () => {
  const household = householdOf('sam', { ...sam, FamilyMember });
  expect(household).toMatchObject({ $key: 'sam', FirstName: 'Sam' });
  expect(household.ChildMember.map(({ Key, FirstName }) => [Key, FirstName])).toEqual([
    ['mia', 'Mia'],
    ['leo', 'Leo'],
  ]);
  // Searching the serialized result finds the field at any depth, in the member as well as in both
  // lists of children.
  expect(JSON.stringify(household)).not.toContain('Password');
});

// A signed-in child still sees 2 people in FamilyMember, while ChildMember is empty. The cast lets
// an array with a null entry stand where the type expects records by key.
it.each([
  { who: 'a child', person: { ...sam, IsChild: true, FamilyMember }, inFamily: 2 },
  { who: 'a member without a family', person: sam, inFamily: 0 },
  { who: 'an empty entry', person: { ...sam, FamilyMember: [null] as never }, inFamily: 0 },
])('has no children for $who', ({ person, inFamily }) => {
  const household = householdOf('sam', person);
  expect([household.ChildMember.length, household.FamilyMember.length]).toEqual([0, inFamily]);
});
