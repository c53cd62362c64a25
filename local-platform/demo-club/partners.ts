/*
 * Builds three lists for the parent club: a picture, its partners and nearby businesses. Partners
 * and businesses share one entry builder, and some have no link.
 */
import {
  businessesPath,
  type Partner,
  partnerPicturesPath,
  partnersPath,
} from '../../src/club/partner/partner.ts';
import { withoutNullish } from '../../src/services/cloud/without-nullish.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

const offer = '/assets/demo-club/members-offer.html';

/** The club's partners, and businesses nearby. */
export function partners(): DemoRecords {
  // Without a link, RedirectedURL is undefined, and withoutNullish leaves the field out instead of
  // storing an empty value. Entries are active unless the third argument says otherwise, as for
  // last year's supplier.
  const entry = (DisplayName: string, RedirectedURL?: string, IsActive = true) =>
    withoutNullish({ DisplayName, RedirectedURL, IsActive } satisfies Partner);
  const { parentClub } = demoKeys;
  return {
    [partnerPicturesPath(parentClub)]: listOf('PartnerPicture', [
      { ImageUrl: '/assets/demo-club/partners.svg' },
    ]),
    [partnersPath(parentClub)]: listOf('Partner', [
      entry('Racket & String', offer),
      entry('Thames Valley Savings Bank', offer),
      entry('The Friends of Park Lane'),
      entry('Last year’s drinks supplier', offer, false),
    ]),
    [businessesPath(parentClub)]: listOf('Business', [
      entry('Kaya’s Bakery', offer),
      entry('Physiotherapy by the River: Wren Castellane and Partners', offer),
      entry('Bike Repairs on Park Lane'),
    ]),
  };
}
