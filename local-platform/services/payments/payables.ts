import type { Payable } from './bill.ts';
import { sessionDues } from './session-dues.ts';

/** Everything that members pay for by card. */
export const payables = {
  sessions: sessionDues,
} satisfies Record<string, Payable>;

export type Feature = keyof typeof payables;
