/*
 * Sets up a club and a family whose parent pays for tennis, and lets tests read back what a
 * payment wrote. A test creates a `PayingFamily`, gives its `providers` to `TestBed`, and then
 * calls `signIn`, which needs the configured injector. `offer` and `book` add the session and the
 * children's places. The functions at the end build the matching checkout items, which aren't
 * stored.
 */
import { TestBed } from '@angular/core/testing';
import type { Json } from '../../local-platform/database/record-tree.ts';
import type { CheckoutItem } from '../club/enrolment/checkout/checkout-items.ts';
import { ClubCurrency } from '../club/parent-club/currency.ts';
import { SharedServices } from '../services/settings/shared-services.ts';
import { MemoryDatabase } from './memory-database.ts';
import { provideTestPhone } from './provide-test-phone.ts';
import { signInSam } from './sign-in.ts';

const switches = [
  'SessionPayment',
  'NotifyToAdminForSessionPayment',
  'NotifyToCoachForSessionPayment',
].map((Type) => ({ Type, IsAllowNotification: true, NotificationText: 'Thank you' }));

const siblingDiscount = {
  DiscountCode: '1002',
  DiscountName: 'Sibling',
  PercentageValue: '10',
  IsActive: true,
};

/** The records of a club and a family. Sam, the parent of Mia and Leo, pays for tennis. */
export class PayingFamily {
  /**
   * Each instance has its own database, so changes don't reach other tests. The office has one
   * device and Ben has two. The session and the children's places aren't here until a test adds
   * them.
   */
  readonly database = new MemoryDatabase({
    ParentClub: { Type2: { pc: { ParentClubOrderNoPrefix: 'ABC' } } },
    NotificationCenterSetup: { ParentClub: { pc: { ...switches } } },
    DeviceToken: {
      ParentClub: { pc: { one: { DeviceToken: 'office' } } },
      Coach: { pc: { ben: { one: { DeviceToken: 'phone' }, two: { DeviceToken: 'tablet' } } } },
    },
    EmailSetup: {
      Type2: {
        pc: {
          riverside: {
            ActivityEmailSetup: { tennis: { one: { SessionOnlinePayment: 'club@qrn.example' } } },
          },
        },
      },
    },
    BankDetails: {
      Type2: {
        pc: { riverside: { ActivityBankDetails: { tennis: { one: { SortCode: '00-00-00' } } } } },
      },
    },
    Activity: { pc: { riverside: { tennis: { Discount: { one: siblingDiscount } } } } },
    Member: {
      pc: {
        riverside: { sam: { FirstName: 'Sam', LastName: 'Hartley', EmailID: 'sam@club.example' } },
      },
    },
  });

  /**
   * `providers` holds this same array, so read its entries but don't replace it.
   */
  readonly opened: unknown[][] = [];

  /**
   * Fields are initialized from top to bottom, so this must stay below `database` and `opened`.
   */
  readonly providers = provideTestPhone(this.database, this.opened);

  /** Call this after `TestBed.configureTestingModule`. */
  async signIn(): Promise<void> {
    // Encoded twice: the stored text parses to a string, which must be parsed again to get the
    // currency.
    localStorage.setItem(
      'Currency',
      JSON.stringify(JSON.stringify({ CurrencySymbol: '£', CurrencyCode: 'GBP' })),
    );
    await signInSam();
    const settings = TestBed.inject(SharedServices);
    // These addresses are the first part of the endpoints that tests mock. `emailEndpoint`, for
    // example, expects `/email/`.
    settings.setEmailUrl('/email/');
    settings.setAppEngineUrl('/gateway/');
    settings.setStripePaymentURL('/card-payment/#');
    // The currency arrives asynchronously. Without this wait, a test could start a payment while
    // it is still undefined.
    await vi.waitFor(() => expect(TestBed.inject(ClubCurrency).current()).toBeDefined());
  }

  read<T = Json>(path: string): T | null {
    // Reads the stored records directly, so it also works while the database is offline or rejects
    // reads. `T` isn't checked.
    return this.database.records.read<T>(path);
  }

  /** Adds the record of the session that `book` is about. */
  offer(changes: Record<string, Json> = {}): void {
    const session = {
      IsActive: true,
      EndDate: '2099-12-31',
      GroupSize: 8,
      SessionFeeForNonMember: '84.00',
      ...changes,
    };
    // Merging keeps the places below `Member`, so a test can call `offer` before or after `book`.
    this.database.records.merge('Session/pc/riverside/ben/Group/red', session);
  }

  /** Stores the same record in all copies of a child's place. */
  book(child: string, place: Json = unpaidPlace): void {
    // Writes past the simulated failures, so a test can set `failingWrites` first and still book.
    for (const path of copiesOf(child)) this.database.records.write(path, place);
  }

  /** The three copies of a child's place. */
  copies(child: string) {
    return copiesOf(child).map((path) => this.read(path));
  }

  requests(kind = 'Session') {
    // Gives pairs of key and record. The list is empty if nothing was written, so a test can also
    // check that no payment was started.
    return Object.entries(this.read<Record<string, object>>(`PaymentGatewayInfo/${kind}`) ?? {});
  }
}

/** The record of an unpaid place. */
export const unpaidPlace = {
  IsActive: true,
  AmountPayStatus: 'Due',
  AmountDue: '84.00',
  SessionFee: '84.00',
};

/**
 * `book` writes these paths and `copies` reads them in this order: session, member, coach. `child`
 * is the key in lower case, such as `mia`, not the name that `termToPay` takes.
 */
function copiesOf(child: string): string[] {
  return [
    `Session/pc/riverside/ben/Group/red/Member/${child}`,
    `Member/pc/riverside/${child}/Session/red`,
    `Coach/Type2/pc/ben/Session/red/Member/${child}`,
  ];
}

/** A term to pay for a child, as the checkout passes it to the payment. */
export function termToPay(child: 'Mia' | 'Leo', changes: object = {}): CheckoutItem {
  // 10 % of the 84.00 fee is 8.40, which leaves a `SessionFee` of 75.6. Nothing is recalculated,
  // so a test that changes one amount must pass the others that depend on it.
  return {
    PaymentOption: 100,
    SessionKey: 'red',
    ActivityKey: 'tennis',
    CoachKey: 'ben',
    ClubKey: 'riverside',
    CoachName: 'Ben Okoro',
    FinancialYearKey: 'year',
    ParentClubKey: 'pc',
    SessionName: 'Junior Tennis',
    SessionType: 'Group',
    Fee: '84.00',
    SessionFee: '75.6',
    MemberKey: child.toLowerCase(),
    ParentMemberKey: 'sam',
    MemberClubKey: 'riverside',
    MemberName: `${child} Hartley`,
    IsSelected: true,
    HasUnpaidSibling: true,
    Discount: [
      {
        Label: 'Sibling',
        Fee: '75.6',
        ValueOfDeduction: '10 %',
        DiscountAmount: '8.40',
        DiscountType: 'Percentage',
      },
    ],
    ...changes,
  } as object as CheckoutItem;
}

/** A child's place that is paid in two installments. One of them has been paid. */
export function installmentsToPay(child: 'Mia' | 'Leo', changes: object = {}): CheckoutItem {
  // The second installment overrides the status after the spread. It stays selected although it is
  // paid, so only 45.00 of the 90.00 is due.
  const unpaid = { IsActive: true, IsAvailable: true, AmountPayStatus: 'Due', IsSelected: true };
  return termToPay(child, {
    PaymentOption: 104,
    Fee: '90.00',
    SessionFee: '90.00',
    Discount: [],
    HasUnpaidSibling: false,
    ApplyFullSessionAmount: false,
    Installment: [
      { ...unpaid, Key: 'one', InstallmentName: 'January', AmountDue: '45.00' },
      { ...unpaid, Key: 'two', AmountDue: '45.00', AmountPayStatus: 'Paid' },
    ],
    ...changes,
  });
}
