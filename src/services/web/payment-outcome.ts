import { httpErrorMessage } from './http-error-message.ts';
import type { NestResponse } from './nest/nest-requests.ts';
import { HttpError } from './web-requests.ts';

export type PaymentOutcome =
  | { readonly kind: 'taken' }
  /** The message is for the member. */
  | { readonly kind: 'refused'; readonly message?: string }
  /** There was no clear response. The service may have taken the payment all the same. */
  | { readonly kind: 'unknown' };

/**
 * The outcome of a payment or booking that was sent to the nest service. Most of its endpoints
 * report a success with "SUCCESS". For the others, pass `isTaken`.
 */
export async function paymentOutcome(
  request: Promise<NestResponse>,
  isTaken = isSuccess,
): Promise<PaymentOutcome> {
  try {
    const response = await request;
    return isTaken(response) ? { kind: 'taken' } : { kind: 'refused', message: response.message };
  } catch (failure) {
    console.error('The payment was not confirmed', failure);
    return isRejection(failure)
      ? { kind: 'refused', message: httpErrorMessage(failure) }
      : { kind: 'unknown' };
  }
}

function isSuccess({ status, type }: NestResponse): boolean {
  return Number(status) === 200 && type === 'SUCCESS';
}

/** A gateway that times out also sends a 5xx status, but no message from the service. */
function isRejection(failure: unknown): boolean {
  if (!(failure instanceof HttpError)) return false;
  return failure.status < 500 || httpErrorMessage(failure) !== undefined;
}
