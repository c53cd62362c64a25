/*
 * Sends holiday camp payments to the shared card checkout as 'camps'.
 */
import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoints } from '../endpoint.ts';

export const holidaycamp: Endpoints = {
  'POST /HolidayCamp/createPaymentSession': cardCheckout('camps'),
};
