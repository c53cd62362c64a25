/*
 * Takes a kids' app order through the steps of a payment: checking it, pricing it and storing the
 * subscription in the child's login. Each step gets the order's raw fields and looks up the club,
 * the people and the offer again, so nothing is carried from one step to the next. The club is
 * found through the child, not read from the order.
 */
import { firstChargeDate } from '../../../src/club/kids-app/subscription-texts.ts';
import { freeDays } from '../../../src/club/kids-app/subscription-types.ts';
import { asMoney, moneyText } from '../../../src/club/money/money.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { ordinalSuffix } from '../../../src/services/calendar/calendar-texts.ts';
import type {
  KidsAppSetup,
  KidsAppSubscription,
  KidsSubscriptionOption,
} from '../../../src/services/web/nest/nest-qvkids.ts';
import { newKey, type RecordTree } from '../../database/record-tree.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import type { PaymentHandler } from '../payments/payment-handler.ts';
import { clubCurrency, price } from '../payments/price.ts';
import { contactOf, memberName, payerFor } from '../people.ts';
import { kidsAppSetupPath, kidsLoginOf, kidsLoginPath } from './logins.ts';

/** A child's subscription to the kids' app, which the parent pays by card. */
export const kidsSubscription: PaymentHandler = {
  validate(order, { database }) {
    const { parentClub, parent, child } = peopleIn(order, database);
    // The order names its own parent, so this compares that with the payer on record for the
    // child.
    if (payerFor(database, parentClub, child) !== parent) return "We can't find this child.";
    // This tests for a missing fee, not for a zero one, since a money object is truthy whatever
    // its amount.
    if (!feeOf(order, database)) return "The club doesn't offer this subscription.";
    const login = kidsLoginOf(database, child);
    if (!login) return "This child doesn't have a login yet.";
    return login.SubscriptionStatus ? 'This child already has a subscription.' : undefined;
  },

  // With a fee of 5.00 and no trial, the line and the total are 5.00. With a trial both are 0.00,
  // and the description gives the fee and the day of the first charge instead.
  invoice(order, { database }) {
    const { parentClub, parent, child } = peopleIn(order, database);
    const fee = moneyText(feeOf(order, database)) ?? '0.00';
    const { TrialInDays } = offerOf(database, parentClub) ?? {};
    const isTrial = freeDays(TrialInDays) > 0;
    const amount = isTrial ? '0.00' : fee;
    const name = optionOf(order) === 1 ? 'QV Plus App, monthly' : 'QV Plus App, yearly';
    const firstCharge = `${price(fee, clubCurrency(database, parentClub))} from ${firstChargeDate(TrialInDays, today())}`;
    const payer = contactOf(database, parentClub, parent);
    return {
      parentClub,
      // There's no receipt for a free trial.
      payer: isTrial ? { ...payer, email: '' } : payer,
      orderNumber: '',
      lines: [
        {
          description: isTrial ? `${name}, ${firstCharge}` : name,
          forMember: memberName(database, parentClub, child),
          amount,
        },
      ],
      charge: '0.00',
      total: amount,
    };
  },

  // Stores the fee and not the invoice's total, so a trial that costs nothing today still records
  // what the subscription costs.
  settle(order, { database }) {
    const { parentClub, child } = peopleIn(order, database);
    const { TrialInDays = 0 } = offerOf(database, parentClub) ?? {};
    const fee = feeOf(order, database)?.toNumber() ?? 0;
    const subscription = newSubscription(optionOf(order), fee, TrialInDays);
    // `validate` looks for this status, so a second order for the child is refused while it's
    // there.
    database.merge(kidsLoginPath(child), { SubscriptionStatus: { ...subscription } });
  },
};

/**
 * `EnrolledOnLocal` is the full time in milliseconds, but `EnrolledOnUTC` is just the day of the
 * month with its suffix, such as 3rd.
 */
export function newSubscription(
  option: KidsSubscriptionOption,
  amount: number,
  trialInDays: number,
  on = new Date(),
): KidsAppSubscription {
  return {
    QvkidsLoginSetupKey: newKey(),
    SubscriptionKey: newKey(),
    SetupOptions: option,
    Amount: amount,
    TrialInDays: trialInDays,
    EnrolledOnLocal: on.getTime(),
    EnrolledOnUTC: `${on.getUTCDate()}${ordinalSuffix(on.getUTCDate())}`,
  };
}

/** The club of the child that an order is for. */
export function clubIn(order: Fields, database: RecordTree): string {
  const child = textOf(order['childKey']);
  const clubs = Object.keys(fieldsOf(database.read('ParentClub/Type2')));
  // A name that differs from the key means that the club knows the child. This relies on
  // `memberName` giving back the key when it finds nobody. If no club matches, the result is an
  // empty text.
  return clubs.find((club) => memberName(database, club, child) !== child) ?? '';
}

/** The price of the chosen subscription. Undefined if the club has set none. */
export function feeOf(order: Fields, database: RecordTree) {
  const { MonthlyFeeAmount, YearlyFeeAmount } = offerOf(database, clubIn(order, database)) ?? {};
  return asMoney(optionOf(order) === 1 ? MonthlyFeeAmount : YearlyFeeAmount);
}

function peopleIn(order: Fields, database: RecordTree) {
  return {
    parentClub: clubIn(order, database),
    parent: textOf(order['memberKey']),
    child: textOf(order['childKey']),
  };
}

function optionOf({ SetupOptions }: Fields): KidsSubscriptionOption {
  // The text '1' and the number 1 both mean monthly. Anything else, even a missing option, counts
  // as 2, yearly.
  return Number(SetupOptions) === 1 ? 1 : 2;
}

function offerOf(database: RecordTree, parentClub: string): KidsAppSetup | null {
  return database.read<KidsAppSetup>(kidsAppSetupPath(parentClub));
}
