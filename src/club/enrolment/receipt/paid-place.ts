import { type Amount, difference, moneyText, splitInProportion, sumOf } from '../../money/money.ts';
import { isPaidOrPending } from '../../payment/amounts/payment-fields.ts';
import type { MemberSession } from '../enrolment-record.ts';
import { paymentParts } from '../enrolment-rows.ts';
import type {
  SessionPaymentItem,
  SessionPaymentRequest,
} from '../payment/session-payment-request.ts';
import { amountsOf } from './item-amounts.ts';
import { hasSeveralPayments } from './paid-part.ts';
import { sessionReceipt } from './session-receipt.ts';

/** The fields of a paid place that its payment details need. */
export type PaidPlace = Partial<
  Pick<
    MemberSession,
    | 'SessionName'
    | 'SessionFee'
    | 'TransactionNo'
    | 'PaymentOption'
    | 'Installment'
    | 'MonthlySession'
    | 'WeeklySession'
  >
> & {
  /** The session's key. */
  readonly $key?: string;
  /** The key of the person who takes part. */
  readonly MemberKey?: string;
};

interface NamedAmount {
  readonly name: string;
  readonly amount: Amount;
}

/** How a place was paid. Unknown values are undefined. The amounts add up to the last one. */
interface PlacePayment {
  readonly paidOn?: string;
  readonly mode?: string;
  /** The price before discounts. */
  readonly fee?: Amount;
  readonly cardCharges?: Amount;
  readonly discounts: readonly NamedAmount[];
  /** Installments, months or dates that were paid separately. */
  readonly parts?: readonly NamedAmount[];
  readonly amount?: Amount;
}

/** The keys of all payments for a place. It has several if its parts were paid separately. */
export function paymentKeys(place: PaidPlace): readonly string[] {
  const payments = [...paidParts(place), place];
  return [...new Set(payments.flatMap(({ TransactionNo }) => TransactionNo || []))];
}

/** `requests` are the payments with the place's `paymentKeys`. Null if there is no such payment. */
export function placePayment(
  place: PaidPlace,
  requests: readonly (SessionPaymentRequest | null)[],
): PlacePayment {
  const receipts = requests.flatMap((request) => (request && receiptFor(place, request)) ?? []);
  const parts = paidParts(place);
  const [receipt] = receipts;
  if (receipt && !hasSeveralPayments(parts)) {
    const { paidOn, mode, items, cardCharges, discounts } = receipt;
    return withTotal({
      paidOn,
      mode,
      cardCharges,
      fee: moneyText(sumOf(items.map(({ fee }) => fee))),
      discounts: [...items.flatMap((item) => item.discounts), ...discounts],
    });
  }
  if (!parts.length) return { fee: place.SessionFee, discounts: [] };
  const charges = receipts.flatMap(({ cardCharges }) => cardCharges ?? []);
  return withTotal({
    parts: parts.map(({ name, AmountPaid }) => ({ name, amount: AmountPaid })),
    cardCharges: charges.length ? moneyText(sumOf(charges)) : undefined,
    discounts: receipts.flatMap(({ discounts }) => discounts),
  });
}

function paidParts(place: PaidPlace) {
  return paymentParts(place).filter(isPaidOrPending);
}

function withTotal(payment: Omit<PlacePayment, 'amount'>): PlacePayment {
  const { fee, parts = [], cardCharges, discounts } = payment;
  const added = sumOf([fee, ...parts.map(({ amount }) => amount), cardCharges]);
  return {
    ...payment,
    amount: moneyText(difference(added, sumOf(discounts.map(({ amount }) => amount)))),
  };
}

/**
 * The part of a receipt that is for one place. It matches the person as well as the session, because
 * one payment can be for siblings. Each of them has a share of the card charges then.
 */
function receiptFor({ $key, MemberKey }: PaidPlace, request: SessionPaymentRequest) {
  const items = Object.values(request.SessionDetails ?? {});
  const first = items.find(
    (item) => item.SessionKey === $key && (!MemberKey || item.MemberKey === MemberKey),
  );
  if (!first) return undefined;
  const isOwn = (item: SessionPaymentItem | undefined) =>
    item?.SessionKey === $key && item?.MemberKey === first.MemberKey;
  const prices = items.map((item) => sumOf(amountsOf(item)));
  const charges = splitInProportion(prices, request.ExtraCharge);
  const ownCharges = charges.filter((_, index) => isOwn(items[index]));
  const SessionDetails = Object.fromEntries(
    Object.entries(items).filter(([, item]) => isOwn(item)),
  );
  return {
    ...sessionReceipt({ ...request, SessionDetails }, () => ''),
    paidOn: first.PaymentDate,
    cardCharges: request.ExtraCharge === undefined ? undefined : moneyText(sumOf(ownCharges)),
  };
}
