import Big from 'big.js';

/** An amount in the club's records: a number, or text such as "12.50". */
export type Amount = number | string | null | undefined;

/** Also reads "£12" and "1,250.00". Undefined if it isn't an amount. */
export function decimal(amount: Amount): Big | undefined {
  const text = normalisedAmount(amount);
  try {
    return text === '' ? undefined : new Big(text);
  } catch {
    return undefined;
  }
}

/** Reads a percentage: "2.5", "2,5" or "2.5%". Undefined if it isn't one. */
export function percentage(figure: Amount): Big | undefined {
  return decimal(String(figure ?? '').replace(/\s*%\s*$/, ''));
}

/**
 * Removes currency signs and thousands separators, which people type into the records. Keeps the
 * number of decimals: "£12" becomes "12", and "12,50" becomes "12.50".
 */
export function normalisedAmount(amount: Amount): string {
  return String(amount ?? '')
    .trim()
    .replace(/^(-?)\p{Sc}\s*/u, '$1')
    .replace(/,(?=\d{3}(?!\d))/g, '')
    .replace(/,(?=\d\d?$)/, '.');
}

/** Formats an amount for records, requests and the screen: "12.50". Undefined if it isn't one. */
export function moneyText(amount: Amount | Big): string | undefined {
  return (amount instanceof Big ? amount : decimal(amount))?.toFixed(2);
}

/**
 * Rounds each amount to whole pence before adding it, because each is paid by itself. Missing
 * amounts count as zero.
 */
export function totalText(amounts: readonly Amount[]): string {
  return amounts.reduce((sum, amount) => sum.plus(moneyText(amount) ?? 0), new Big(0)).toFixed(2);
}

/** Missing amounts count as zero. */
export function differenceText(amount: Amount, taken: Amount): string {
  return (decimal(amount) ?? new Big(0)).minus(decimal(taken) ?? 0).toFixed(2);
}

/**
 * Splits an amount into equal parts. Some are a penny higher if the amount can't be divided
 * exactly.
 */
export function splitEvenly(amount: Amount, count: number): string[] {
  const upTo = (part: number) => moneyText(decimal(amount)?.times(part).div(count));
  return Array.from({ length: count }, (_, part) => differenceText(upTo(part + 1), upTo(part)));
}

/** Splits an amount in the same proportions as the others. The last share takes the odd penny. */
export function splitInProportion(others: readonly Amount[], amount: Amount): string[] {
  const whole = decimal(totalText(others))!;
  const shares = others.slice(0, -1).map((other) => {
    const share = whole.gt(0)
      ? decimal(other)
          ?.div(whole)
          .times(decimal(amount) ?? 0)
      : undefined;
    return moneyText(share ?? 0) ?? '0.00';
  });
  return [...shares, differenceText(moneyText(amount), totalText(shares))];
}

/** Adds without rounding: 1.1 and 2.2 are 3.3. */
export function exactSum(amounts: readonly Amount[]): number {
  return amounts.reduce((sum, amount) => sum.plus(decimal(amount) ?? 0), new Big(0)).toNumber();
}
