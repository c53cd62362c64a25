import { moneyText } from '../money/money.ts';
import type { ListedSession } from './listed-session.ts';
import { dayFee, monthlyPrice, type Payer, sessionFee } from './session-fee.ts';
import { paymentKind } from './session-record.ts';

interface ListedPrice {
  /** "12.50". Undefined if the session has no price for this payer. */
  readonly amount?: string;
  /** What the amount pays for. Undefined for installments, which the session's own page lists. */
  readonly period?: string;
}

/** The price in the session list. For a monthly session, it is the price of one day a week. */
export function listedPrice(session: ListedSession, payer: Payer): ListedPrice {
  switch (paymentKind(session)) {
    case 'monthly':
      return { amount: monthlyPrice(session, 1, payer).fee, period: 'Monthly' };
    case 'weekly':
      return { amount: moneyText(dayFee(session, payer)), period: 'Weekly' };
    default:
      return { amount: moneyText(sessionFee(session, payer)), period: session.TermName };
  }
}
