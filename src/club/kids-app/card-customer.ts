/** Who a member is to the card service. */
export interface CardCustomer {
  readonly ID?: string;
}

/** Where the platform notes it for each card account. */
export function cardCustomerPath(memberKey: string, accountId: string): string {
  return `StripeMemberAccounts/${memberKey}/${accountId}`;
}
