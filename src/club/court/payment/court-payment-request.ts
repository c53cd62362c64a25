import { dateText } from '../../../services/calendar/date-text.ts';
import type {
  CourtPaymentRequest,
  CourtPaymentSlot,
} from '../../../services/web/nest/court-requests.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import { type Amount, exactSum, orZero } from '../../money/money.ts';
import { gatewayCurrency, type PaymentSetup } from '../../payment/method/payment-setup.ts';
import type { Court } from '../court-record.ts';
import type { SlotTimes } from '../slot-times.ts';

/** What a booking costs, as the confirmation page passes it to the payment page. */
export interface BookingAmounts {
  readonly amountOfAllSlots: Amount;
  readonly amountOfFloodLights: Amount;
  readonly guestprice?: Amount;
}

export function bookingTotal({
  amountOfAllSlots,
  amountOfFloodLights,
  guestprice,
}: BookingAmounts): number {
  return exactSum([amountOfAllSlots, amountOfFloodLights, guestprice]).toNumber();
}

/** Someone who takes part, with their share of the price. */
interface BookingShare {
  readonly Key: string;
  readonly eachSplit: Amount;
}

interface CourtOrder {
  readonly booker: PersonKeys;
  /** A court or table at the same venue. It needn't be one that the member books. */
  readonly court: Court & { readonly $key: string };
  /** The name of each slot's court. The wallet's history shows them. */
  readonly bookedCourts: readonly string[];
  readonly total: number;
  readonly currencyCode: string;
  readonly shares: readonly BookingShare[];
  readonly extras: CourtPaymentRequest['ExtraProperties'];
  readonly slots: readonly CourtPaymentSlot[];
}

/**
 * The request for a booking that costs nothing. `withPaymentMethod` turns it into one for a
 * payment.
 */
export function courtPaymentRequest(order: CourtOrder): CourtPaymentRequest {
  const { booker, court, bookedCourts, total, currencyCode, shares, extras, slots } = order;
  return {
    parentClubKey: booker.parentClubKey,
    clubKey: court.ClubKey,
    activityKey: court.ActivityKey,
    courtKey: court.$key,
    setupKey: 'blank',
    amount: total,
    paymentMode: 'blank',
    discount: '0',
    description: 'booking court',
    currency: currencyCode,
    source: 'tok_reg',
    bookingParentMemberKey: booker.memberKey,
    CourtName: [...new Set(bookedCourts)].join(', '),
    VanueName: court.ClubName ?? '',
    members: shares.map(({ Key, eachSplit }) => ({ memberKey: Key, amount: eachSplit ?? 0 })),
    ExtraProperties: Object.fromEntries(Object.entries(extras).filter(([, extra]) => extra)),
    slots,
  };
}

/**
 * Sets all fields that depend on the method, so that nothing remains of one that the member tried
 * before.
 */
export function withPaymentMethod(
  method: PaymentSetup & { readonly $key: string },
  request: CourtPaymentRequest,
  currencyCode: string,
): CourtPaymentRequest {
  const methodFields: Record<string, Pick<CourtPaymentRequest, 'currency' | 'source'>> = {
    StripeConnect: { currency: gatewayCurrency(method) ?? '', source: 'n/a' },
    BACS: { currency: 'blank', source: '' },
  };
  const { PaymentGatewayName: paymentMode } = method;
  const { currency, source } = methodFields[paymentMode] ?? { currency: currencyCode, source: '' };
  return { ...request, setupKey: method.$key, paymentMode, currency, source };
}

/** `day` is a key from `dayKey`. */
export function paymentSlot(
  slot: SlotTimes & { readonly Price?: Amount; readonly BlockedKey?: string },
  { courtKey, day }: { readonly courtKey: string; readonly day: number },
  fees: { readonly floodlight?: Amount; readonly guest?: Amount } = {},
): CourtPaymentSlot {
  return {
    Price: slot.Price ?? 0,
    endHour: slot.EndHour,
    StartHour: slot.StartHour,
    StartMin: slot.StartMin,
    blockedKey: slot.BlockedKey ?? '',
    courtKey,
    date: `${day}`,
    endMin: slot.EndMin,
    floodlightprice: fees.floodlight ?? 0,
    guestprice: orZero(fees.guest).toNumber(),
    FormattedSlotDate: dateText(day, 'ddd D MMM') ?? '',
  };
}
