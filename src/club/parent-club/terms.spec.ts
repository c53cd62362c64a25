import type { Person } from '../member/person-record.ts';
import type { Terms } from './parent-club.ts';
import { agreementTo, currentTerms, hasAgreed, termsContent } from './terms.ts';

const terms: Terms = { Purpose: { code: 0 }, IsSwitchedOn: true, Title: 'Terms' };

it.each<{ when: string; published: Record<string, Terms>; current?: string }>([
  { when: 'there is one', published: { a: terms }, current: 'a' },
  { when: 'two are switched on', published: { a: terms, b: terms }, current: 'a' },
  {
    when: 'a newer one has replaced it',
    published: { a: { ...terms, IsSwitchedOn: false }, b: terms },
    current: 'b',
  },
  {
    when: 'the list has a gap',
    published: { 0: null as unknown as Terms, 1: terms },
    current: '1',
  },
  { when: 'it is deleted', published: { a: { ...terms, IsDelete: true } } },
  {
    when: 'the code is a text',
    published: { a: { ...terms, Purpose: { code: '0' } } },
    current: 'a',
  },
  { when: 'it serves something else', published: { a: { ...terms, Purpose: { code: 1 } } } },
  { when: 'it has no purpose', published: { a: { ...terms, Purpose: undefined } } },
])('the current terms are $current when $when', ({ published, current }) => {
  expect(currentTerms({ TermsAndConditions: published })?.key).toBe(current);
});

it.each<{ when: string; agreed?: Person['TermsAndConditions']; has: boolean }>([
  { when: 'nothing was agreed', has: false },
  { when: 'earlier terms were agreed', agreed: { a: agreementTo(terms, 1) }, has: false },
  { when: 'these were agreed', agreed: { b: agreementTo(terms, 1) }, has: true },
  { when: 'these were refused', agreed: { b: { DateOnAgree: 1, IsAgreed: false } }, has: false },
])('a member has agreed: $has, when $when', ({ agreed, has }) => {
  expect(hasAgreed({ TermsAndConditions: agreed }, { ...terms, key: 'b' })).toBe(has);
});

it.each<{ termsType?: number; ContentUrl?: string; shows: object }>([
  { termsType: 0, shows: { text: 'Be kind.' } },
  { termsType: 1, shows: { page: '/terms' } },
  { shows: { text: 'Be kind.', page: '/terms' } },
  { termsType: 1, ContentUrl: '', shows: {} },
])('terms of the type $termsType show $shows', ({ shows, ...given }) => {
  const full = { ...terms, LegalNotificationText: 'Be kind.', ContentUrl: '/terms', ...given };
  expect(termsContent(full)).toEqual(shows);
});
