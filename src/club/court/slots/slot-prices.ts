import { asText } from '../../../services/cloud/parse-record.ts';
import { type Amount, decimal } from '../../money/money.ts';
import type { ActivityKeys } from '../../payment/method/payment-setup.ts';
import { minuteOfDay } from '../slot-times.ts';

/** What a slot costs that starts at a minute of a weekday, "Mon"; nothing said means free. */
export type SlotPrice = (weekday: string, minute: number) => Amount;

/** Prices of a court by the time of day, as the platform's service gives them. */
export interface TimedPriceBand {
  /** "Mon", and for each of these days the times between which the price holds: "09:00,10:00". */
  readonly Days: readonly string[] | string;
  readonly startTime: string;
  readonly endTime: string;
  readonly price: Amount;
}

/** Only the start of a slot counts. Of several bands the last one holds. */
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

/** The price of a whole weekday at a venue, as the club's records hold it. */
export interface PriceBand {
  ClubKey?: string;
  /** "Mon,Tue" */
  Days?: string;
  /** The text "True" on a band that holds. */
  IsActive?: string | boolean;
  CostForMemberBetweenDuration?: Amount;
  CostForNonMemberBetweenDuration?: Amount;
}

export function priceBandsPath(activity: Pick<ActivityKeys, 'ParentClubKey' | 'ActivityKey'>) {
  return `StandardCode/PriceBand/${activity.ParentClubKey}/${activity.ActivityKey}`;
}

/** Prices by weekday, "Mon"; of several bands for a day the last one holds. */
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
  return (weekday) => decimal(prices[weekday])?.toNumber();
}
