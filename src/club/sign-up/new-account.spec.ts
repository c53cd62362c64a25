import type { MemberType } from '../member/member-types.ts';
import { emptyForm, newAccount } from './new-account.ts';

const form = {
  ...emptyForm,
  FirstName: 'Ann',
  LastName: 'Lee',
  EmailID: 'Ann.Lee@Club.example',
  Password: 'Court 7',
  PhoneNumber: '07700900123',
  MedicalCondition: 'none',
  Source: 'Friends',
  IsAcceptTermAndCondition: true,
};
const keys = { member: 'ann', login: 'login', userInfo: 'info' };

const person = {
  ...form,
  MiddleName: '',
  DOB: '',
  IsChild: false,
  ParentClubKey: 'pc',
  PromoEmailAllowed: true,
  NotificationEmailAllowed: true,
  IsActive: true,
  IsEnable: true,
  IsTakenConcentForm: true,
  MemberStatus: 1,
  CreateDate: '1767225600000',
  UpdatedDate: '1767225600000',
};
const user = {
  EmailID: 'ann.lee@club.example',
  Name: 'Ann  Lee',
  RoleType: '5',
  Type: '2',
  UserType: '2',
};
const info = { ParentClubKey: 'pc', ClubKey: '', MemberKey: 'ann' };

it.each<{ type: MemberType; personFields: object; flags?: object; infoFields?: object }>([
  {
    type: 'Club',
    personFields: { ClubKey: 'place' },
    infoFields: { ClubKey: 'place' },
  },
  {
    type: 'Nonmember',
    personFields: { ClubKey: 'place', IsEnable: false },
    infoFields: { ClubKey: 'place' },
  },
  {
    type: 'School',
    personFields: { SchoolKey: 'place', IsSchoolMember: true },
    flags: { IsSchoolMember: true },
    infoFields: { SchoolKey: 'place' },
  },
  {
    type: 'Holiday Camp',
    personFields: { IsHolidayCampMember: true, SignedUpType: 3, SignUpUnder: 3 },
    flags: { IsHolidayCampMember: true, SignedUpType: 3 },
  },
])(
  'creates the records of an account of type "$type"',
  ({ type, personFields, flags, infoFields }) => {
    const account = newAccount({ type, place: 'place', form }, 'pc', keys, 1767225600000);
    expect(account.personRecord).toEqual({ ...person, ...personFields });
    expect(account.login).toEqual({
      ...user,
      ...flags,
      Password: 'Court 7',
      MemberStatus: 1,
      UserInfo: { info: { ...info, ...infoFields } },
    });
    expect(account.storedUser).toEqual({
      $key: 'login',
      ...user,
      ...flags,
      UserInfo: [{ ...info, ...infoFields }],
    });
  },
);
