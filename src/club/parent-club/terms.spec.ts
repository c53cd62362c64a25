/*
 * Checks the path of a club's terms: which version is current, whether a member's stored agreement
 * covers it, and which parts of it are shown.
 */
import type { Person } from '../member/person-record.ts';
import type { Terms } from './parent-club.ts';
import { agreementTo, currentTerms, hasAgreed, termsContent } from './terms.ts';

/**
 * Has just what `currentTerms` requires, plus a title. Most cases below change one property of it.
 */
const terms: Terms = { Purpose: { code: 0 }, IsSwitchedOn: true, Title: 'Terms' };

// The first match in the record's order wins, so `a` comes before `b` if both are switched on. The
// code goes through `Number`, so '0' matches, while a missing purpose becomes NaN and doesn't.
it.each<{ when: string; published: Record<string, Terms>; current?: string }>([
  { when: 'there is one version', published: { a: terms }, current: 'a' },
  { when: 'two versions are switched on', published: { a: terms, b: terms }, current: 'a' },
  {
    when: 'a newer version has replaced the first',
    published: { a: { ...terms, IsSwitchedOn: false }, b: terms },
    current: 'b',
  },
  {
    when: 'the list has a gap',
    published: { 0: null as unknown as Terms, 1: terms },
    current: '1',
  },
  { when: 'they have been deleted', published: { a: { ...terms, IsDelete: true } } },
  {
    when: 'the code is stored as text',
    published: { a: { ...terms, Purpose: { code: '0' } } },
    current: 'a',
  },
  { when: 'they are for another purpose', published: { a: { ...terms, Purpose: { code: 1 } } } },
  { when: 'they have no purpose', published: { a: { ...terms, Purpose: undefined } } },
])('the current terms are $current when $when', ({ published, current }) => {
  expect(currentTerms({ TermsAndConditions: published })?.key).toBe(current);
});

// The terms in question have the key `b`. An agreement is looked up by key, so one under `a`
// doesn't count, even with identical wording.
it.each<{ when: string; agreed?: Person['TermsAndConditions']; has: boolean }>([
  { when: 'there is no agreement', has: false },
  { when: 'the member agreed to earlier terms', agreed: { a: agreementTo(terms, 1) }, has: false },
  { when: 'the member agreed to these terms', agreed: { b: agreementTo(terms, 1) }, has: true },
  {
    when: 'the member refused these terms',
    agreed: { b: { DateOnAgree: 1, IsAgreed: false } },
    has: false,
  },
])('hasAgreed returns $has when $when', ({ agreed, has }) => {
  expect(hasAgreed({ TermsAndConditions: agreed }, { ...terms, key: 'b' })).toBe(has);
});

// Without a type, both parts show. An empty URL counts as no page, so type 1 with '' shows
// nothing.
it.each<{ termsType?: number; ContentUrl?: string; shows: object }>([
  { termsType: 0, shows: { text: 'Be kind.' } },
  { termsType: 1, shows: { page: '/terms' } },
  { shows: { text: 'Be kind.', page: '/terms' } },
  { termsType: 1, ContentUrl: '', shows: {} },
])('terms of type $termsType show $shows', ({ shows, ...given }) => {
  const full = { ...terms, LegalNotificationText: 'Be kind.', ContentUrl: '/terms', ...given };
  // `toEqual` ignores properties that are undefined, so a result with an undefined `text` still
  // matches an object without it.
  expect(termsContent(full)).toEqual(shows);
});
