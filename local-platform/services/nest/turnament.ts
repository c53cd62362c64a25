/*
 * Sends tournament payments to the shared card checkout as 'tournaments'.
 */
import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoints } from '../endpoint.ts';

export const turnament: Endpoints = {
  'POST /turnament/getpaymentsession': cardCheckout('tournaments'),
};
