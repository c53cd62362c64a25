/** A card as the member types it. It goes to the card service alone and is stored nowhere. */
export interface CardDetails {
  readonly AccountHolderName: string;
  readonly CardNumber: string;
  /** "12/2027" */
  readonly ExpiryMonth_Year: string;
  readonly CVC: string;
  /** What the card will be charged in. */
  readonly Currency: string;
}

export const emptyCard: CardDetails = {
  AccountHolderName: '',
  CardNumber: '',
  ExpiryMonth_Year: '',
  CVC: '',
  Currency: 'GBP',
};
