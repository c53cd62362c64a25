/** The receipt that the platform mails after a payment, in the order in which it is sent. */
export interface PaymentMailBody {
  readonly CUSTOMER_NAME: string;
  readonly PAYMENT_REF_NUMBER: string;
  /** Without leading zeros: "2025-3-7". */
  readonly PAYMENT_DATE: string;
  readonly SUB_TOTAL_AMOUNT: string;
  readonly TOTAL_DISCOUNT_AMOUNT: string;
  readonly TOTAL_CHARGES_AMOUNT: string;
  readonly TOTAL_AMOUNT: string;
  readonly PAYMENT_METHOD: string;
  /** Addresses joined by commas. */
  readonly CUSTOMER_EMAIL: string;
  readonly CLUB_OR_PARENT_CLUB_ID: string;
  readonly TYPE_OF_ENTITY: 0;
  readonly SESSION_DETAILS_FROM_ClIENT_SIDE: readonly { readonly SessionName: string }[];
}
