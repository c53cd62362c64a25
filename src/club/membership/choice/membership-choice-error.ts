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
  const limit =
    (members > Number(MaxNoOfMember ?? Infinity) && `Not More Than ${MaxNoOfMember}`) ||
    (members < Number(MinNoOfMember ?? 0) && `Not Less Than ${MinNoOfMember}`);
  return limit
    ? { message: `${limit} Members Are Allowed To This Membreship`, kind: 'success' }
    : undefined;
}
