import type { ServiceContext } from '../endpoint.ts';
import type { Fields } from '../fields.ts';

/** Shown on the card page and on the receipt. */
export interface Invoice {
  readonly parentClub: string;
  readonly payer: { readonly name: string; readonly email: string };
  readonly orderNumber: string;
  readonly lines: readonly InvoiceLine[];
  /** What the club adds for card payments. */
  readonly charge: string;
  readonly total: string;
}

export interface InvoiceLine {
  readonly description: string;
  readonly forMember: string;
  readonly amount: string;
}

/** Lets the card page take a feature's payments. The order is the app's request for the payment. */
export interface PaymentHandler {
  /** Returns a message for the member if the order can't be paid. */
  validate(order: Fields, context: ServiceContext): string | undefined;
  /**
   * Adds to the order what `validate` has to compare when the member pays. The card page can stay
   * open for a long time.
   */
  atCheckout?(order: Fields, context: ServiceContext): Fields;
  invoice(order: Fields, context: ServiceContext): Invoice;
  /** Records the payment in the database. */
  settle(order: Fields, context: ServiceContext, amount: string): void;
}
