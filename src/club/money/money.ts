import Big from 'big.js';

/** An amount as records hold it: a number or decimal text. */
export type Amount = number | string | null | undefined;

/** The exact decimal value, also of "£12" or "1,250.00"; none where the record holds no amount. */
export function decimal(amount: Amount): Big | undefined {
  const text = normalisedAmount(amount);
  try {
    return text === '' ? undefined : new Big(text);
  } catch {
    return undefined;
  }
}

/**
 * The amount with as many decimals as its record has. People have typed some in the way they write
 * them: "£12" gives "12", and in "12,50" the comma stands before the pence.
 */
export function normalisedAmount(amount: Amount): string {
  return String(amount ?? '')
    .trim()
    .replace(/^(-?)\p{Sc}\s*/u, '$1')
    .replace(/,(?=\d{3}(?!\d))/g, '')
    .replace(/,(?=\d\d?$)/, '.');
}

/** The form in which amounts are stored, sent and shown: "12.50". None where there is no amount. */
export function moneyText(amount: Amount | Big): string | undefined {
  return (amount instanceof Big ? amount : decimal(amount))?.toFixed(2);
}

/**
 * The sum as "12.50". Each amount counts as it is paid, with two decimals; one without an amount
 * counts as nothing.
 */
export function totalText(amounts: readonly Amount[]): string {
  return amounts.reduce((sum, amount) => sum.plus(moneyText(amount) ?? 0), new Big(0)).toFixed(2);
}

/** What is left, as "12.50". */
export function differenceText(amount: Amount, taken: Amount): string {
  return (decimal(amount) ?? new Big(0)).minus(decimal(taken) ?? 0).toFixed(2);
}

/** An amount in equal parts that add up to it, as near as pennies allow. */
export function splitEvenly(amount: Amount, count: number): string[] {
  const upTo = (part: number) => moneyText(decimal(amount)?.times(part).div(count));
  return Array.from({ length: count }, (_, part) => differenceText(upTo(part + 1), upTo(part)));
}

/** An amount shared out as the others are to each other. The last share takes the odd penny. */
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

/** The exact sum with as many decimals as it has: 3.3 of 1.1 and 2.2. */
export function exactSum(amounts: readonly Amount[]): number {
  return amounts.reduce((sum, amount) => sum.plus(decimal(amount) ?? 0), new Big(0)).toNumber();
}
