/*
 * Reports the first problem with a membership choice, or undefined if there is none.
 */
import type { ToastOptions } from '../../../services/overlays/toasts.ts';
import type { MembershipSetupEntry, TimePayment } from '../membership-setup.ts';

interface ChoiceError {
  readonly message: string;
  readonly kind: ToastOptions['kind'];
}

/** Checks the payment option and the number of members. A missing limit allows any number. */
export function membershipChoiceError(
  { MinNoOfMember, MaxNoOfMember }: MembershipSetupEntry,
  option: TimePayment | undefined,
  members: number,
): ChoiceError | undefined {
  if (!option) return { message: 'Please Select Payment Option', kind: 'error' };
  // With limits '2' and '10', 11 members give "No more than 10", 1 gives "No fewer than 2", and 2
  // to 10 give false. The maximum is compared first.
  const limit =
    (members > Number(MaxNoOfMember ?? Infinity) && `No more than ${MaxNoOfMember}`) ||
    (members < Number(MinNoOfMember ?? 0) && `No fewer than ${MinNoOfMember}`);
  return limit
    ? { message: `${limit} members are allowed in this membership`, kind: 'success' }
    : undefined;
}
