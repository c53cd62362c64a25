/*
 * Holds two versions of the demo club's terms as plain records, one switched on and one switched
 * off. `satisfies` checks both against the app's `Terms` type, so a missing or misspelt field
 * fails the type check.
 */
import type { Terms } from '../../src/club/parent-club/parent-club.ts';

/**
 * Spread into both records, so a change here reaches the older terms as well.
 */
const buttons = { Button1Text: 'Review later', Button2Text: 'I agree' };

/** The terms that every member is asked to agree to. */
export const currentTerms = {
  Title: 'Club terms',
  Purpose: { code: 0 },
  IsSwitchedOn: true,
  IsDelete: false,
  termsType: 0,
  LegalNotificationText: [
    'These are the terms of the demo club. They are not binding.',
    'Fees are due before the first session of term. If you cancel your place at least two weeks before the start, we will refund the fee in full.',
    'Parents and guardians are responsible for their children until the coach has met them, and again after the session.',
    'We only share medical details with the coach of the session.',
  ].join('\n\n'),
  ContentUrl: '/assets/demo-club/terms.html',
  ...buttons,
} satisfies Terms;

/** Replaced by the current terms. */
export const olderTerms = {
  Title: 'Club terms, opening season',
  Purpose: { code: 0 },
  IsSwitchedOn: false,
  IsDelete: false,
  termsType: 0,
  LegalNotificationText: 'Fees are due before the first session of term.',
  ContentUrl: '',
  ...buttons,
} satisfies Terms;
