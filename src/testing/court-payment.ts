import type { SentRequest } from './mock-requests.ts';
import type { PayingFamily } from './paying-family.ts';
import { findAll, tap, texts } from './screen.ts';

/** The requests that book courts or tables, by how the member pays. */
export const courtEndpoints = {
  free: 'POST /nest/courtbooking/paybystripeconnectcourtview',
  card: 'POST /nest/courtbooking/createPaymentCourtBookingSession',
  cash: 'POST /nest/courtbooking/paybyofflinecourtView',
  wallet: 'POST /nest/courtbooking/paybycashtopupcourtbooking',
};

export const courtOne = {
  $key: 'one',
  CourtName: 'Court 1',
  ParentClubkey: 'pc',
  ClubKey: 'riverside',
  ActivityKey: 'tennis',
};

/** A slot of one hour that Sam holds. */
export const heldSlot = (StartHour: number) => ({
  StartHour,
  StartMin: '00',
  EndHour: StartHour + 1,
  EndMin: '00',
  Price: 5,
  BlockedKey: `hold-${StartHour}`,
});

/** What the pages before the payment pass to it for 12.50, besides the slots. */
export const courtToPay = {
  courtInfo: courtOne,
  totalamout: { amountOfAllSlots: 10, amountOfFloodLights: 2.5, guestprice: 0 },
  currencyDetails: { CurrencyCode: 'GBP', CurrencySymbol: '£' },
};

const methods = {
  StripeConnect: 'Card',
  BACS: 'Bank transfer',
  Cash: 'Cash',
  CashTopup: 'Wallet',
};

/** Adds all payment methods that clubs can accept for courts. */
export function addCourtMethods({ database }: PayingFamily): void {
  const setups = Object.keys(methods).map((PaymentGatewayName) => ({
    PaymentGatewayName,
    SetupType: 'Court Booking',
    IsEnable: true,
  }));
  database.records.write('Activity/pc/riverside/tennis/PaymentSetup', { ...setups });
}

/** The names of the methods on the screen. */
export function offeredMethods(): string[] {
  const choices = texts('.choice');
  return Object.values(methods).filter((name) => choices.some((text) => text.startsWith(name)));
}

/** Chooses a method by its name. Taps Pay twice, which must only pay once. */
export async function payForCourt(method: string): Promise<void> {
  await tap(method);
  const pay = findAll('.footer .button').at(-1)!;
  pay.click();
  pay.click();
}

export function courtRequests(sent: readonly SentRequest[]): readonly SentRequest[] {
  return sent.filter(({ endpoint }) => endpoint.includes('courtbooking'));
}
