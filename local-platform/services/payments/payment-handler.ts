import type { ServiceContext } from '../endpoint.ts';
import type { Fields } from '../fields.ts';

/** What somebody pays for, as the card page and the receipt show it. */
export interface Invoice {
  readonly parentClub: string;
  readonly payer: { readonly name: string; readonly email: string };
  readonly orderNumber: string;
  readonly lines: readonly InvoiceLine[];
  /** What the club adds for the card. */
  readonly charge: string;
  readonly total: string;
}

export interface InvoiceLine {
  readonly description: string;
  readonly forMember: string;
  readonly amount: string;
}

/** A feature whose payments the card page takes. The order is what the app sent to begin one. */
export interface PaymentHandler {
  /** Why this can't be paid, for the member to read. */
  validate(order: Fields, context: ServiceContext): string | undefined;
  invoice(order: Fields, context: ServiceContext): Invoice;
  /** Notes in the club's records that the amount has been paid. */
  settle(order: Fields, context: ServiceContext, amount: string): void;
}
