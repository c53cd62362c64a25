import { firstError } from '../../services/forms/checks.ts';
import type { MemberType } from '../member/member-types.ts';
import { emptyForm } from './new-account.ts';
import { signUpChecks } from './sign-up-checks.ts';

/** What a new member fills in, step by step. */
const steps = [
  { place: 'place' },
  { FirstName: ' ' },
  { LastName: 'Lee' },
  { EmailID: 'ann@club' },
  { EmailID: 'sam@club.example' },
  { EmailID: 'ann@club.example' },
  { Password: ' ' },
  { Password: 'x' },
  { PhoneNumber: '07700900123' },
  { MedicalCondition: ' ' },
  { MedicalCondition: 'none' },
  { IsAcceptTermAndCondition: true },
];
const isTaken = async (address: string) => address === 'sam@club.example';

async function errorAfter(type: MemberType, stepCount: number): Promise<string | undefined> {
  const form = Object.assign({ type, place: '', ...emptyForm }, ...steps.slice(0, stepCount));
  return (await firstError(signUpChecks(form, isTaken)))?.message;
}

const names = ['Please enter first name', 'Please enter last name'];
const address = ['Please enter email id', 'Enter correct email id', 'Email id is already present'];
const last = ['Please enter medical condition (if any)', 'Please accept our terms and conditions'];

it.each<{ type: MemberType; messages: string[] }>([
  {
    type: 'Club',
    messages: ['Please select a venue', ...names, ...address, 'Please Enter password', ...last],
  },
  {
    type: 'Nonmember',
    messages: ['Please select a venue', ...names, ...address, 'Please Enter password', ...last],
  },
  {
    type: 'School',
    messages: [
      'Please select any school',
      ...names,
      ...address,
      'Enter password',
      'Enter Phone number',
      ...last,
    ],
  },
  {
    type: 'Holiday Camp',
    messages: [...names, ...address, 'Enter password', 'Enter phone number', ...last],
  },
])('reports one missing field at a time for type "$type"', async ({ type, messages }) => {
  const errors = new Set<string | undefined>();
  for (let stepCount = 0; stepCount <= steps.length; stepCount++) {
    errors.add(await errorAfter(type, stepCount));
  }
  expect([...errors]).toEqual([...messages, undefined]);
});
