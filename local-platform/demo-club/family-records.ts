/*
 * Derives logins and person records from the short descriptions of the demo families.
 * familyRecords puts one login per family in a single list and adds the person records at paths
 * that depend on how the adult signed up. A login points to its adult by club, venue and member
 * key, so both sides use the same helpers for these values. Children have no login of their own
 * and are stored twice, under their own key and inside the parent's record. Ages and joining dates
 * are counted back from the date that the caller passes in.
 */
import type { User, UserInfo } from '../../src/club/member/account/login-record.ts';
import type { FamilyMember } from '../../src/club/member/family.ts';
import type { Person as PersonRecord } from '../../src/club/member/person-record.ts';
import { daysFrom, isoMonth, startOfMonth } from './days.ts';
import { families } from './families.ts';
import { demoKeys } from './keys.ts';
import { combineRecords, type DemoRecords, listOf, numberedKey, type Stored } from './records.ts';
import { currentTerms } from './terms.ts';

export interface DemoPerson {
  readonly key: string;
  readonly firstName: string;
  readonly lastName: string;
  readonly gender: 'male' | 'female';
  readonly age: number;
}

/**
 * Children have no phone number here. Their records use the adult's number for emergencies.
 */
export interface Adult extends DemoPerson {
  readonly phone: string;
}

export interface DemoFamily {
  readonly who: string;
  readonly email: string;
  /** How the adult signed up. */
  readonly kind: 'Club' | 'Nonmember' | 'School' | 'Holiday Camp';
  /** Only for the members of another club. */
  readonly parentClub?: string;
  /** The venue or, for school members, the school. Empty for camp members. */
  readonly place: string;
  readonly adult: Adult;
  readonly children?: readonly DemoPerson[];
  /** Hasn't used the app or accepted the terms yet. */
  readonly isNew?: boolean;
  /**
   * Sets MemberStatus to 0 in the login and in the records of the whole family. Nothing is
   * removed.
   */
  readonly hasLeft?: boolean;
}

/**
 * Shared by all logins and repeated in the adults' records, so the two always match.
 */
export const demoPassword = 'demo1234';

/** The fields that each kind of sign-up adds to the records of an adult, a child and the login. */
const kindFields = {
  Club: { adult: {}, child: { IsEnable: true, SignedUpType: 1 }, login: {} },
  Nonmember: { adult: { IsEnable: false }, child: { SignedUpType: 1 }, login: {} },
  School: {
    adult: { IsSchoolMember: true },
    child: { IsSchoolMember: true, SignedUpType: 2, SignUpUnder: 2 },
    login: { IsSchoolMember: true },
  },
  'Holiday Camp': {
    adult: { IsHolidayCampMember: true, SignedUpType: 3, SignUpUnder: 3 },
    child: { IsHolidayCampMember: true, SignedUpType: 3, SignUpUnder: 3 },
    login: { IsHolidayCampMember: true, SignedUpType: 3 },
  },
} as const;

/** The logins and person records of all families. */
export function familyRecords(today: Date): DemoRecords {
  // The order of families decides the login keys. Inserting one in the middle renumbers those
  // after it.
  const allFamilies: readonly DemoFamily[] = Object.values(families);
  return {
    [`User/Member/${demoKeys.parentClub}`]: listOf('Login', allFamilies.map(loginRecord)),
    ...combineRecords(allFamilies.map((family) => personRecords(family, today))),
  };
}

/**
 * Finds the key that familyRecords gave to this family's login, relying on the same order and on
 * numbering from 1. Pass the object from families itself: a copy isn't found, and the result would
 * be number 0.
 */
export function loginKey(family: DemoFamily): string {
  const allFamilies: readonly DemoFamily[] = Object.values(families);
  return numberedKey('Login', allFamilies.indexOf(family) + 1);
}

/** For someone who turned `age` three months ago. */
export function birthMonth(age: number, today: Date): string {
  // The margin of three months keeps the age right on any day of the birth month. For age 10 on
  // 2027-01-31, it goes back 123 months to 2016-10. Counting from the first of the month stops a
  // date such as the 31st from spilling into the next one.
  return isoMonth(startOfMonth(today, -12 * age - 3));
}

export function loginRecord(family: DemoFamily) {
  const { adult, kind, place } = family;
  // UserInfo is the link to the adult's person record. The school's key is added there for school
  // members, whose ClubKey is empty.
  return {
    EmailID: family.email,
    // Sign-up puts an empty middle name between the two spaces.
    Name: `${adult.firstName}  ${adult.lastName}`,
    Password: demoPassword,
    RoleType: '5',
    Type: '2',
    UserType: '2',
    MemberStatus: family.hasLeft ? 0 : 1,
    ...kindFields[kind].login,
    UserInfo: listOf('UserInfo', [
      {
        ParentClubKey: parentClubOf(family),
        ClubKey: venueOf(family),
        MemberKey: adult.key,
        ...(kind === 'School' && ({ SchoolKey: place } satisfies Partial<UserInfo>)),
      },
    ]),
  } satisfies User;
}

export function personRecords(family: DemoFamily, today: Date): DemoRecords {
  // Relies on familyMembers putting the adult first. A parent with two children gives three paths:
  // one for the parent, with both children copied into FamilyMember, and one for each child. The
  // copies are made from the same records, so they start out equal.
  const [adult, ...children] = familyMembers(family, today);
  const copies = Object.fromEntries(children.map(({ key, record }) => [key, record]));
  return {
    [`${memberRoot(family)}/${adult!.key}`]: { ...adult!.record, FamilyMember: copies },
    ...Object.fromEntries(
      children.map(({ key, record }) => [`${memberRoot(family)}/${key}`, record]),
    ),
  };
}

/** The adult first, then the children. */
export function familyMembers(family: DemoFamily, today: Date) {
  return [
    { key: family.adult.key, record: adultRecord(family, today) },
    ...(family.children ?? []).map((child) => ({
      key: child.key,
      record: childRecord(child, family, today),
    })),
  ] satisfies FamilyMember[];
}

/** The path of the family's person records. */
export function memberRoot(family: DemoFamily): string {
  // School and camp members are stored directly under the parent club. A school's key is therefore
  // not part of the path and appears as SchoolKey in the adult's record.
  if (family.kind === 'School') return `SchoolMember/${parentClubOf(family)}`;
  if (family.kind === 'Holiday Camp') return `HolidayCampMember/${parentClubOf(family)}`;
  return `Member/${parentClubOf(family)}/${family.place}`;
}

function parentClubOf(family: DemoFamily): string {
  return family.parentClub ?? demoKeys.parentClub;
}

function venueOf({ kind, place }: DemoFamily): string {
  // For school and camp families, place isn't a venue, so it must not end up in ClubKey.
  return kind === 'Club' || kind === 'Nonmember' ? place : '';
}

function adultRecord(family: DemoFamily, today: Date) {
  const { adult, kind, place } = family;
  // The order matters: the fields for the kind of sign-up come after the defaults, so IsEnable
  // ends up false for a non-member. New adults get no record of a first visit or of agreed terms.
  return {
    ...personRecord(adult, family, today),
    Source: 'Friends',
    MiddleName: '',
    PhoneNumber: adult.phone,
    EmailID: family.email,
    EmergencyNumber: '07700900199',
    EmergencyContactName: `Alex ${adult.lastName}`,
    IsChild: false,
    Password: demoPassword,
    IsEnable: true,
    IsTakenConcentForm: true,
    IsAcceptTermAndCondition: true,
    ...kindFields[kind].adult,
    ...(kind === 'School' && ({ SchoolKey: place } satisfies Partial<PersonRecord>)),
    ...(family.isNew ? {} : firstVisitDone(today)),
  } satisfies PersonRecord;
}

function childRecord(child: DemoPerson, family: DemoFamily, today: Date) {
  const { adult } = family;
  // IsEnable starts as false, and the fields for the kind of sign-up then turn it on for children
  // of club members. ParentKey leads back to the adult, who is also the emergency contact.
  return {
    ...personRecord(child, family, today),
    PhoneNumber: '',
    EmailID: '',
    EmergencyNumber: adult.phone,
    EmergencyContactName: `${adult.firstName} ${adult.lastName}`,
    IsChild: true,
    ParentKey: adult.key,
    Password: '',
    IsEnable: false,
    KidsLoginFlag: 0,
    UserID: '',
    ...kindFields[family.kind].child,
  } satisfies Stored<PersonRecord>;
}

function personRecord(person: DemoPerson, family: DemoFamily, today: Date) {
  // Milliseconds as text. New families joined yesterday and the others 400 days ago, which is
  // before the terms were accepted in firstVisitDone.
  const joined = String(daysFrom(today, family.isNew ? -1 : -400).getTime());
  return {
    FirstName: person.firstName,
    LastName: person.lastName,
    DOB: birthMonth(person.age, today),
    Gender: person.gender,
    MedicalCondition: 'none',
    ParentClubKey: parentClubOf(family),
    ClubKey: venueOf(family),
    PromoEmailAllowed: true,
    NotificationEmailAllowed: true,
    IsActive: true,
    MemberStatus: family.hasLeft ? 0 : 1,
    CreateDate: joined,
    UpdatedDate: joined,
  };
}

function firstVisitDone(today: Date) {
  // Copies the title and texts of the current terms into the agreement, filed under the key of
  // those terms and dated 30 days ago.
  const { Title, ContentUrl, LegalNotificationText } = currentTerms;
  return {
    HasFirstTimeLoggodOn: false,
    TermsAndConditions: {
      [demoKeys.terms]: {
        DateOnAgree: daysFrom(today, -30).getTime(),
        IsAgreed: true,
        Title,
        ContentUrl,
        LegalNotificationText,
      },
    },
  };
}
