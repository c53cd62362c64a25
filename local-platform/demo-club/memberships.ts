import { daysFrom } from './days.ts';
import { families } from './families.ts';
import { born, type Family, type Person } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

interface MembershipType {
  readonly key: string;
  readonly name: string;
  readonly tiers: readonly [who: string, what: string];
  readonly monthly: string;
  readonly yearly: string;
  readonly members: readonly [fewest: number, most: number];
  readonly description: string;
}

const adultMembership: MembershipType = {
  key: '-DemoMembership1Adul',
  name: 'Adult',
  tiers: ['Adult', 'All sports'],
  monthly: '16.50',
  yearly: '180.00',
  members: [1, 1],
  description: 'Member prices on every session, court and camp.',
};
const familyMembership: MembershipType = {
  key: '-DemoMembership2Fami',
  name: 'Family',
  tiers: ['Family', 'All sports'],
  monthly: '38.00',
  yearly: '420.00',
  members: [2, 6],
  description: 'Member prices for everybody who lives under one roof.',
};

const held: readonly {
  family: Family;
  type: MembershipType;
  endsInDays: number;
  isPaid: boolean;
}[] = [
  { family: families.hartley, type: familyMembership, endsInDays: 240, isPaid: true },
  { family: families.price, type: adultMembership, endsInDays: 355, isPaid: false },
  { family: families.marsh, type: adultMembership, endsInDays: 7, isPaid: true },
];

/** The memberships that both venues sell, and the ones that members hold. */
export function memberships(today: Date): DemoRecords {
  const { parentClub, riverside, parkLane } = demoKeys;
  return {
    [`Membership/MembershipSetup/${parentClub}`]: {
      [riverside]: onSale(riverside),
      [parkLane]: onSale(parkLane),
    },
    ...Object.fromEntries(
      held.flatMap(({ family, type, endsInDays, isPaid }) =>
        [family.adult, ...(family.children ?? [])].map((person) => [
          `Membership/MembershipAssigned/${parentClub}/${family.place}/${person.key}`,
          listOf('Held', [
            {
              ...membership(person, family, type, today),
              ...yearUntil(daysFrom(today, endsInDays)),
              IsPaid: isPaid,
            },
          ]),
        ]),
      ),
    ),
  };
}

function onSale(venue: string) {
  const types = [adultMembership, familyMembership];
  const labels = [...new Set(types.flatMap(({ tiers }) => tiers))];
  return {
    ClubKey: venue,
    AddCard: false,
    Setup: Object.fromEntries(types.map((type) => [type.key, typeOnSale(type)])),
    Options: listOf('Tiers', [
      Object.fromEntries(labels.map((label) => [tierKey(label), { Label: label }])),
    ]),
    MembershipYear: listOf('Year', [
      {
        Option: 'TwelvemonthrollingAtThatMonth',
        IsActive: true,
        EndMonth: '',
        ExpireDate: '12 months',
        AdminFees: '0',
        Disclaimer: 'You can cancel a monthly membership at the end of any month.',
      },
    ]),
    MembershipRenewal: listOf('Renewal', [{ NoOfDays: 30, Popup: true }]),
  };
}

function typeOnSale({ name, tiers, monthly, yearly, members, description }: MembershipType) {
  const price = (Price: string) => ({
    IsActive: true,
    Price,
    DiscountAbsolute: '0.00',
    DiscountPercentage: '0',
  });
  return {
    Name: name,
    IsActive: true,
    Tier1: tierKey(tiers[0]),
    Tier2: tierKey(tiers[1]),
    PaymentOptions: { Monthly: price(monthly), Yearly: price(yearly) },
    MinNoOfMember: members[0],
    MaxNoOfMember: members[1],
    Description: listOf('About', [{ header: 'What you get', desc: description }]),
    ActivityCode: '',
  };
}

function tierKey(label: string): string {
  return label.replace(' ', '');
}

function membership(person: Person, family: Family, type: MembershipType, today: Date) {
  const isChild = person !== family.adult;
  return {
    DisplayName: `${person.firstName} ${person.lastName}`,
    IsActive: true,
    IsChild: isChild,
    ParentKey: isChild ? family.adult.key : '',
    EmailID: family.email,
    DOB: born(person.age, today),
    Gender: person.gender,
    PhoneNumber: family.adult.phone,
    MembershipName: type.name,
    SetupKey: type.key,
    SetupName: type.tiers.join('-'),
    PaymentOptions: 'Yearly',
    Amount: type.yearly,
    AdminFees: '0',
    IsRenewed: 'NotRenewed',
  };
}

function yearUntil(end: Date) {
  const start = new Date(end.getFullYear() - 1, end.getMonth(), end.getDate(), 12).getTime();
  return {
    CreationDate: start,
    Updationdate: start,
    Validity: end.getTime(),
    // Members who joined together share this number.
    primaryMembershipKey: start + 0.5,
  };
}
