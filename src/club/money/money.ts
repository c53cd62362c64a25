import Big from 'big.js';
import { asText } from '../../services/cloud/parse-record.ts';

/** An amount as records, requests and pages hold it: 12.5, "12.50", "£12" or "12 €". */
export type Amount = number | string | null | undefined;

/**
 * The result of a calculation, which is exact. Compare it with `eq`, `gt` or `isSameAmount`, not with
 * `===`. To write or send it, format it with `moneyText`: the compiler doesn't accept it in a record.
 */
export type Money = Big;

/** What calculations accept, so that they can start from a record or go on from another result. */
export type AnyAmount = Amount | Money;

/** Also reads "£12", "12 €" and "1,250.00". Undefined if it isn't an amount. */
export function asMoney(amount: AnyAmount): Money | undefined {
  if (amount instanceof Big) return amount;
  const text = normalisedAmount(amount);
  try {
    return text === '' ? undefined : new Big(text);
  } catch {
    return undefined;
  }
}

/** Reads a percentage: "2.5", "2,5" or "2.5%". Undefined if it isn't one. */
export function percentage(figure: Amount): Big | undefined {
  return asMoney(String(figure ?? '').replace(/\s*%\s*$/, ''));
}

/**
 * Removes currency signs and thousands separators, which people type into the records. Keeps the
 * number of decimals: "£12" becomes "12", and "12,50" becomes "12.50".
 */
export function normalisedAmount(amount: AnyAmount): string {
  return String(amount ?? '')
    .trim()
    .replace(/^(-?)\p{Sc}\s*|\s*\p{Sc}$/gu, '$1')
    .replace(/,(?=\d{3}(?!\d))/g, '')
    .replace(/,(?=\d\d?$)/, '.');
}

/** A missing amount counts as zero. */
export function orZero(amount: AnyAmount): Money {
  return asMoney(amount) ?? new Big(0);
}

/** Rounds to whole pence. A missing amount counts as zero. */
export function inPence(amount: AnyAmount): Money {
  return orZero(amount).round(2, Big.roundHalfUp);
}

/** Formats an amount for records and requests: "12.50". Undefined if it isn't one. */
export function moneyText(amount: Money): string;
export function moneyText(amount: AnyAmount): string | undefined;
export function moneyText(amount: AnyAmount): string | undefined {
  return asMoney(amount)?.toFixed(2);
}

/**
 * Formats an amount for the screen: "£1,234.50". A text such as "Free" stays as it is. Empty if
 * there is no amount.
 */
export function shownAmount(amount: AnyAmount, currencySymbol: string): string {
  const money = moneyText(amount)?.replace(/\B(?=(\d{3})+\.)/g, ',');
  return money === undefined ? asText(amount) : `${currencySymbol}${money}`;
}

/** Compares whole pence: 12.5 and "£12.50" are the same. So are two missing amounts. */
export function isSameAmount(one: AnyAmount, other: AnyAmount): boolean {
  return moneyText(one) === moneyText(other);
}

/**
 * Rounds each amount to whole pence before adding it, because each is paid by itself. Missing
 * amounts count as zero.
 */
export function sumOf(amounts: readonly AnyAmount[]): Money {
  return exactSum(amounts.map(inPence));
}

/** Adds without rounding: 1.1 and 2.2 are 3.3. Missing amounts count as zero. */
export function exactSum(amounts: readonly AnyAmount[]): Money {
  return amounts.reduce<Money>((sum, amount) => sum.plus(orZero(amount)), new Big(0));
}

/** In whole pence. Missing amounts count as zero. */
export function difference(amount: AnyAmount, taken: AnyAmount): Money {
  return inPence(orZero(amount).minus(orZero(taken)));
}

/** Discounts can be higher than the price. Then there is nothing to pay. */
export function zeroOrMore(amount: AnyAmount): Money {
  const money = orZero(amount);
  return money.gt(0) ? money : new Big(0);
}

/**
 * Splits an amount into equal parts. Some are a penny higher if the amount can't be divided
 * exactly.
 */
export function splitEvenly(amount: AnyAmount, count: number): Money[] {
  const upTo = (part: number) => inPence(orZero(amount).times(part).div(count));
  return Array.from({ length: count }, (_, part) => difference(upTo(part + 1), upTo(part)));
}

/** Splits an amount in the same proportions as the others. The last share takes the odd penny. */
export function splitInProportion(others: readonly AnyAmount[], amount: AnyAmount): Money[] {
  const whole = sumOf(others);
  const shares = others
    .slice(0, -1)
    .map((other) =>
      whole.gt(0) ? inPence(orZero(other).div(whole).times(orZero(amount))) : new Big(0),
    );
  return [...shares, difference(inPence(amount), sumOf(shares))];
}
