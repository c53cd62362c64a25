import { familyMembers, memberRoot, type Family, type Person } from './family-records.ts';

/** Somebody of a family who takes part in something, and where that is noted with the person. */
export function participant(family: Family, person: Person, today: Date) {
  const { key, record } = familyMembers(family, today).find(({ key }) => key === person.key)!;
  return {
    key,
    path: `${memberRoot(family)}/${key}`,
    /** The person as a tournament holds its own copy. */
    copy: {
      Key: key,
      ParentKey: person === family.adult ? '' : family.adult.key,
      ParentClubKey: record.ParentClubKey,
      ClubKey: record.ClubKey,
      FirstName: record.FirstName,
      MiddleName: '',
      LastName: record.LastName,
      DOB: record.DOB,
      Gender: record.Gender,
      EmailID: record.EmailID,
      PhoneNumber: record.PhoneNumber,
      MedicalCondition: record.MedicalCondition,
      EmergencyContactName: record.EmergencyContactName,
      EmergencyNumber: record.EmergencyNumber,
      NotificationEmailAllowed: record.NotificationEmailAllowed,
      PromoEmailAllowed: record.PromoEmailAllowed,
      IsActive: record.IsActive,
      IsChild: record.IsChild,
      IsEnable: record.IsEnable,
    },
  };
}
