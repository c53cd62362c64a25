/*
 * Sends school session payments to the shared card checkout as 'schools'.
 */
import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoints } from '../endpoint.ts';

export const schoolsession: Endpoints = {
  'POST /schoolsession/createPaymentSession': cardCheckout('schools'),
};
