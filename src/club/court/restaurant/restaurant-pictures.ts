import { asRecords, asText } from '../../../services/cloud/parse-record.ts';
import type { BookingSetup } from '../booking-setup.ts';

/** The values of a picture's `Type`. */
const types = { banner: 1, 'floor plan': 2, table: 3 } as const;

/** The URLs of the pictures of a type, in the club's order. */
export function restaurantPictures(
  setup: BookingSetup | undefined,
  type: keyof typeof types,
): string[] {
  return Object.values(asRecords<NonNullable<BookingSetup['Image']>[string]>(setup?.Image))
    .filter(({ Type }) => Number(Type) === types[type])
    .map(({ URL }) => asText(URL))
    .filter(Boolean);
}
