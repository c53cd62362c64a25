/** A member's customer record at the card service. */
export interface CardCustomer {
  readonly ID?: string;
}

/** The platform writes a separate record for each card account. */
export function cardCustomerPath(memberKey: string, accountId: string): string {
  return `StripeMemberAccounts/${memberKey}/${accountId}`;
}
