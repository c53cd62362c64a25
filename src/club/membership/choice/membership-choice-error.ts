import type { ToastOptions } from '../../../services/overlays/toasts.ts';
import type { MembershipSetupEntry, TimePayment } from '../membership-setup.ts';

interface ChoiceFault {
  readonly message: string;
  readonly kind: ToastOptions['kind'];
}

/** Why a type can't be given to so many members; none where it can. A missing limit is no limit. */
export function membershipChoiceError(
  { MinNoOfMember, MaxNoOfMember }: MembershipSetupEntry,
  option: TimePayment | undefined,
  members: number,
): ChoiceFault | undefined {
  if (!option) return { message: 'Please Select Payment Option', kind: 'error' };
  const limit =
    (members > Number(MaxNoOfMember ?? Infinity) && `Not More Than ${MaxNoOfMember}`) ||
    (members < Number(MinNoOfMember ?? 0) && `Not Less Than ${MinNoOfMember}`);
  return limit
    ? { message: `${limit} Members Are Allowed To This Membreship`, kind: 'success' }
    : undefined;
}
