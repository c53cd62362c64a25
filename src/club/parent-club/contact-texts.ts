import { asText } from '../../services/cloud/parse-record.ts';
import type { ParentClub } from './parent-club.ts';

/** The website without "https://". */
export function websiteText({ Website }: ParentClub): string {
  const address = asText(Website);
  const [scheme = '', rest = ''] = address.split('://');
  return ['http', 'https'].includes(scheme) ? rest : address;
}

/** "1 High Street, Reading, Berkshire". Without a county, there are no commas. */
export function corporateAddress(club: ParentClub): string {
  const { CorporateAddressFirstLine, CorporateAddressCity, CorporateAddressState } = club;
  return [CorporateAddressFirstLine, CorporateAddressCity, CorporateAddressState]
    .filter(Boolean)
    .join(CorporateAddressState ? ', ' : ' ');
}
