/*
 * Turns a booked place of any kind into what its card shows, and keeps the place itself for
 * whoever handles a tap.
 */
import { fullName } from '../../../club/member/full-name.ts';
import type { PaymentFields } from '../../../club/payment/amounts/payment-fields.ts';
import { type PaymentState, paymentState } from '../../../club/payment/amounts/payment-state.ts';
import type { PlaceOwner } from '../../../club/place/family-places.ts';

type Lines = readonly (string | undefined)[];

/** The card for someone's place in a session, a camp or a tournament. */
export interface FamilyCard<Place> {
  /**
   * Unique within a section, as the list tracks cards by it. Two children in the same session
   * differ by their own key: 'ann red' and 'ben red'.
   */
  readonly id: string;
  readonly place: Place;
  readonly when: Lines;
  readonly who: string;
  readonly what: Lines;
  readonly payment?: PaymentState;
}

export function familyCard<Place extends PlaceOwner & PaymentFields>(
  place: Place,
  { when, what }: { readonly when: Lines; readonly what: Lines },
): FamilyCard<Place> {
  return {
    id: `${place.key} ${place.$key}`,
    place,
    when,
    who: fullName(place),
    what,
    payment: paymentState(place),
  };
}
