/*
 * Ties the court booking paths to the functions that do the work, and holds no logic itself.
 * Slots, prices, fees, payments and history each come from their own module under `courts`, while
 * card payments go through the shared card checkout.
 */
import { cardCheckout } from '../../card-page/checkout.ts';
import { bookedTimes } from '../courts/booked-time.ts';
import { courtBookings } from '../courts/court-order.ts';
import { floodlightCost, guestCost } from '../courts/fees.ts';
import { activeBookings, cancelBooking, pastBookings } from '../courts/history.ts';
import { courtSlots, priceBands } from '../courts/slots.ts';
import type { Endpoints } from '../endpoint.ts';

/**
 * Versioned paths can share one function, as the floodlight and guest costs do, so a change there
 * affects both versions. The three filter paths use different functions. Both offline payment
 * paths lead to `courtBookings.offline`.
 */
export const courtbooking: Endpoints = {
  'GET /courtbooking/getmulticourtslot': courtSlots,
  'GET /courtbooking/pricebandlist': priceBands,
  'GET /courtbooking/filtercourts_V2': bookedTimes.byQuery,
  'GET /courtbooking/filtercourts_V3': bookedTimes.inAll,
  'GET /courtbooking/filteralltable_V3': bookedTimes.onDay,
  'POST /courtbooking/floodlightcost': floodlightCost,
  'POST /courtbooking/floodlightcost_v2': floodlightCost,
  'POST /courtbooking/guestcost': guestCost,
  'POST /courtbooking/guestcost_v3': guestCost,
  'POST /courtbooking/paybystripeconnectcourtview': courtBookings.free,
  'POST /courtbooking/createPaymentCourtBookingSession': cardCheckout('courts'),
  'POST /courtbooking/paybyofflinecourtView': courtBookings.offline,
  'POST /courtbooking/paybycashtopupcourtbooking': courtBookings.fromWallet,
  'POST /courtbooking/payOffline': courtBookings.offline,
  'GET /courtbooking/allactivebooking/*/*': activeBookings,
  'GET /courtbooking/allpastbooking/*/*': pastBookings,
  'PUT /courtbooking/cancelslotwithid': cancelBooking,
};
