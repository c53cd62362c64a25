import { httpErrorMessage } from './http-error-message.ts';
import type { NestResponse } from './nest/nest-requests.ts';
import { HttpError } from './web-requests.ts';

export type PaymentOutcome =
  | { readonly kind: 'taken' }
  /** The message, where there is one, is for the member to read. */
  | { readonly kind: 'refused'; readonly message?: string }
  /** The service has not answered: it may have taken the payment all the same. */
  | { readonly kind: 'unknown' };

/**
 * What became of a payment or booking that the nest service takes. With most of them only "SUCCESS"
 * means that it has.
 */
export async function paymentOutcome(
  answer: Promise<NestResponse>,
  isTaken = isSuccess,
): Promise<PaymentOutcome> {
  try {
    const response = await answer;
    return isTaken(response) ? { kind: 'taken' } : { kind: 'refused', message: response.message };
  } catch (failure) {
    console.error('The payment was not confirmed', failure);
    return isRefusal(failure)
      ? { kind: 'refused', message: httpErrorMessage(failure) }
      : { kind: 'unknown' };
  }
}

function isSuccess({ status, type }: NestResponse): boolean {
  return Number(status) === 200 && type === 'SUCCESS';
}

/** A gateway in between, which gives up on a slow service, answers without the service's words. */
function isRefusal(failure: unknown): boolean {
  if (!(failure instanceof HttpError)) return false;
  return failure.status < 500 || httpErrorMessage(failure) !== undefined;
}
