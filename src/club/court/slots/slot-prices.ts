import { asText } from '../../../services/cloud/parse-record.ts';
import { type Amount, asMoney, zeroOrMore } from '../../money/money.ts';
import type { ActivityKeys } from '../../payment/method/payment-setup.ts';
import { minuteOfDay } from '../slot-times.ts';

/**
 * The price of a slot, by weekday ("Mon") and start in minutes since midnight. Undefined if it
 * costs nothing.
 */
export type SlotPrice = (weekday: string, minute: number) => Amount;

/** What the member pays for a slot. Without a valid price, it's free. */
export function chargedPrice(price: Amount): number | string {
  return price && Number(price) > 0 ? price : zeroOrMore(price).toNumber();
}

/** A price of a court for certain times of day, from the platform's service. */
export interface TimedPriceBand {
  /** "Mon". `startTime` and `endTime` have one time for each of these days: "09:00,10:00". */
  readonly Days: readonly string[] | string;
  readonly startTime: string;
  readonly endTime: string;
  readonly price: Amount;
}

/** Only the start of a slot counts. If several bands match, the last one applies. */
export function pricesByTime(bands: readonly TimedPriceBand[]): SlotPrice {
  return (weekday, minute) =>
    bands.findLast(({ Days, startTime, endTime }) => {
      const index = asText(Days).split(',').indexOf(weekday);
      const [from, until] = [startTime, endTime].map((times) =>
        minuteOfDay(asText(times).split(',')[index]),
      );
      return index >= 0 && minute >= from! && minute < until!;
    })?.price;
}

/** A price for whole weekdays at a venue. */
export interface PriceBand {
  ClubKey?: string;
  /** "Mon,Tue" */
  Days?: string;
  /** The text "True" if the band applies. */
  IsActive?: string | boolean;
  CostForMemberBetweenDuration?: Amount;
  CostForNonMemberBetweenDuration?: Amount;
}

export function priceBandsPath(activity: Pick<ActivityKeys, 'ParentClubKey' | 'ActivityKey'>) {
  return `StandardCode/PriceBand/${activity.ParentClubKey}/${activity.ActivityKey}`;
}

/** Prices by weekday ("Mon"). If a day has several bands, the last one applies. */
export function weekdayPrices(
  bands: readonly PriceBand[],
  isMember: boolean,
): Readonly<Record<string, Amount>> {
  return Object.fromEntries(
    bands
      .filter(({ IsActive }) => IsActive === 'True')
      .flatMap((band) => {
        const price = isMember
          ? band.CostForMemberBetweenDuration
          : band.CostForNonMemberBetweenDuration;
        return asText(band.Days)
          .split(',')
          .filter(Boolean)
          .map((day) => [day, price]);
      }),
  );
}

export function pricesByWeekday(prices: Readonly<Record<string, Amount>>): SlotPrice {
  return (weekday) => asMoney(prices[weekday])?.toNumber();
}
