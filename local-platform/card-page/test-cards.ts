/** Numbers that no bank issues. Each makes a payment end differently. */
export const testCards = [
  { number: '1111 1111 1111 1111', does: 'pays' },
  { number: '2222 2222 2222 2222', does: 'is declined' },
  { number: '3333 3333 3333 3333', does: 'pays on the second try' },
] as const;

/** Undefined if the card pays. */
export function declineReason(number: string, isSecondTry: boolean): string | undefined {
  switch (testCards.find((card) => card.number === number)?.does) {
    case 'pays':
      return undefined;
    case 'is declined':
      return 'Your card was declined. Please try another one.';
    case 'pays on the second try':
      if (isSecondTry) return undefined;
      return "Your bank didn't answer in time. You haven't been charged. Please try again.";
    default:
      return `Only the test cards work here, such as ${testCards[0].number}. Please don't enter a real one.`;
  }
}

/** Groups the digits as on a card: 1111 1111 1111 1111. */
export function formatCardNumber(typed: string): string {
  return typed.replace(/\D/g, '').replace(/(\d{4})(?=\d)/g, '$1 ');
}
