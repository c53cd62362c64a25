import type { NestResponse } from './nest/nest-requests.ts';
import { refusalMessage } from './refusal-message.ts';

export type PaymentOutcome =
  | { readonly kind: 'taken' }
  /** The message, where there is one, is for the member to read. */
  | { readonly kind: 'refused'; readonly message?: string };

/** What became of a payment or booking that the nest service takes: only "SUCCESS" means that it has. */
export async function paymentOutcome(answer: Promise<NestResponse>): Promise<PaymentOutcome> {
  try {
    const { status, type, message } = await answer;
    const isTaken = Number(status) === 200 && type === 'SUCCESS';
    return isTaken ? { kind: 'taken' } : { kind: 'refused', message };
  } catch (failure) {
    console.error('The payment was not taken', failure);
    return { kind: 'refused', message: refusalMessage(failure) };
  }
}
