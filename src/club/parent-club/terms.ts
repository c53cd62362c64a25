import { asRecords } from '../../services/cloud/parse-record.ts';
import { picked } from '../../services/cloud/picked.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';
import type { Person, TermsAgreement } from '../member/person-record.ts';
import type { ParentClub, Terms } from './parent-club.ts';

interface CurrentTerms extends Terms {
  /** A member's agreement is stored under this key. */
  readonly key: string;
}

/** The terms that the club asks its members to agree to now. */
export function currentTerms({ TermsAndConditions }: ParentClub): CurrentTerms | undefined {
  const current = Object.entries(asRecords<Terms>(TermsAndConditions)).find(
    ([, terms]) =>
      Number(terms.Purpose?.code) === 0 && !terms.IsDelete && terms.IsSwitchedOn === true,
  );
  return current && { ...current[1], key: current[0] };
}

export function hasAgreed(
  person: Pick<Person, 'TermsAndConditions'>,
  terms: CurrentTerms,
): boolean {
  return person.TermsAndConditions?.[terms.key]?.IsAgreed === true;
}

/** The record of an agreement. It includes the wording that the member has seen. */
export function agreementTo(terms: Terms, moment: number): TermsAgreement {
  return {
    DateOnAgree: moment,
    IsAgreed: true,
    ...withoutNullish(picked(terms, ['Title', 'ContentUrl', 'LegalNotificationText'])),
  };
}

/** A text, a web page, both or neither. */
export function termsContent({ termsType, LegalNotificationText, ContentUrl }: Terms): {
  text?: string;
  page?: string;
} {
  return {
    text: termsType === 1 ? undefined : LegalNotificationText || undefined,
    page: termsType === 0 ? undefined : ContentUrl || undefined,
  };
}
