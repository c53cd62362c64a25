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

/** A club whose members pay for tennis, and the parent of two who is signed in. */
export class PayingFamily {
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
    Member: {
      pc: {
        riverside: { sam: { FirstName: 'Sam', LastName: 'Hartley', EmailID: 'sam@club.example' } },
      },
    },
  });

  readonly opened: unknown[][] = [];

  readonly providers = provideTestPhone(this.database, this.opened);

  /** Call it when the test's providers stand. */
  async signIn(): Promise<void> {
    localStorage.setItem(
      'Currency',
      JSON.stringify(JSON.stringify({ CurrencySymbol: '£', CurrencyCode: 'GBP' })),
    );
    await signInSam();
    const settings = TestBed.inject(SharedServices);
    settings.setEmailUrl('/email/');
    settings.setAppEngineUrl('/gateway/');
    settings.setStripePaymentURL('/card-payment/#');
    await vi.waitFor(() => expect(TestBed.inject(ClubCurrency).current()).toBeDefined());
  }

  read(path: string) {
    return this.database.records.read(path);
  }

  /** Has the club offer the session that the places are in. */
  offer(changes: Record<string, Json> = {}): void {
    const offered = { IsActive: true, EndDate: '2099-12-31', GroupSize: 8, ...changes };
    this.database.records.merge('Session/pc/riverside/ben/Group/red', offered);
  }

  /** Gives a child a place, all of whose copies are alike. */
  book(child: string, place: Json = duePlace): void {
    for (const path of copiesOf(child)) this.database.records.write(path, place);
  }

  /** The three copies of a child's place. */
  copies(child: string) {
    return copiesOf(child).map((path) => this.read(path));
  }

  requests(kind = 'Session') {
    return Object.entries(this.read(`PaymentGatewayInfo/${kind}`) ?? {}) as [string, object][];
  }
}

/** A place as the club has it before anything is paid. */
export const duePlace = { IsActive: true, AmountPayStatus: 'Due' };

function copiesOf(child: string): string[] {
  return [
    `Session/pc/riverside/ben/Group/red/Member/${child}`,
    `Member/pc/riverside/${child}/Session/red`,
    `Coach/Type2/pc/ben/Session/red/Member/${child}`,
  ];
}

/** A child's due for a term, as the selection hands it on. */
export function termDue(child: 'Mia' | 'Leo', changes: object = {}): CheckoutItem {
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

/** A child's due of which one of two installments is paid. */
export function installmentDue(child: 'Mia' | 'Leo', changes: object = {}): CheckoutItem {
  const open = { IsActive: true, IsAvailable: true, AmountPayStatus: 'Due', IsSelected: true };
  return termDue(child, {
    PaymentOption: 104,
    Fee: '90.00',
    SessionFee: '90.00',
    Discount: [],
    ApplyFullSessionAmount: false,
    Installment: [
      { ...open, Key: 'one', InstallmentName: 'January', AmountDue: '45.00' },
      { ...open, Key: 'two', AmountDue: '45.00', AmountPayStatus: 'Paid' },
    ],
    ...changes,
  });
}
