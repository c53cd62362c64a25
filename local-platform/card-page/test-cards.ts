/** Numbers that no bank gives out, each for another end of a payment. */
export const testCards = [
  { number: '1111 1111 1111 1111', does: 'pays' },
  { number: '2222 2222 2222 2222', does: 'is declined' },
  { number: '3333 3333 3333 3333', does: 'pays on the second try' },
] as const;

/** Why the card doesn't pay; no reason when it does. */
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

/** 1111 1111 1111 1111, however it was typed. */
export function cardNumber(typed: string): string {
  return typed.replace(/\D/g, '').replace(/(\d{4})(?=\d)/g, '$1 ');
}
