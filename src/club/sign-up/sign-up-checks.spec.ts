import { firstError } from '../../services/forms/checks.ts';
import type { MemberType } from '../member/member-types.ts';
import { emptyForm } from './new-account.ts';
import { signUpChecks } from './sign-up-checks.ts';

/** What a newcomer fills in, one after the other. */
const answers = [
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

async function faultAfter(type: MemberType, answered: number): Promise<string | undefined> {
  const form = Object.assign({ type, place: '', ...emptyForm }, ...answers.slice(0, answered));
  return (await firstError(signUpChecks(form, isTaken)))?.message;
}

const names = ['Please enter first name', 'Please enter last name'];
const address = ['Please enter email id', 'Enter correct email id', 'Email id is already present'];
const last = ['Please enter medical condition (if any)', 'Please accept our terms and condition'];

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
])('asks a newcomer of type "$type" for one thing after the other', async ({ type, messages }) => {
  const faults = new Set<string | undefined>();
  for (let answered = 0; answered <= answers.length; answered++) {
    faults.add(await faultAfter(type, answered));
  }
  expect([...faults]).toEqual([...messages, undefined]);
});
