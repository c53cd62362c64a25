import type { Platform } from '../endpoint.ts';
import type { Fields } from '../fields.ts';

/** What somebody pays for, as the card page and the receipt show it. */
export interface Bill {
  readonly parentClub: string;
  readonly payer: { readonly name: string; readonly email: string };
  readonly orderNumber: string;
  readonly lines: readonly BillLine[];
  /** What the club adds for the card. */
  readonly charge: string;
  readonly total: string;
}

export interface BillLine {
  readonly what: string;
  readonly whose: string;
  readonly amount: string;
}

/** A feature whose payments the card page takes. The order is what the app sent to begin one. */
export interface Payable {
  /** Why this can't be paid, for the member to read. */
  refusal(order: Fields, platform: Platform): string | undefined;
  bill(order: Fields, platform: Platform): Bill;
  /** Notes in the club's records that the amount has been paid. */
  settle(order: Fields, platform: Platform, amount: string): void;
}
