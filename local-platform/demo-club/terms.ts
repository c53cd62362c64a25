import type { Terms } from '../../src/club/parent-club/parent-club.ts';

const buttons = { Button1Text: 'Review later', Button2Text: 'I agree' };

/** The terms that every member is asked to agree to. */
export const currentTerms = {
  Title: 'Club terms',
  Purpose: { code: 0 },
  IsSwitchedOn: true,
  IsDelete: false,
  termsType: 0,
  LegalNotificationText: [
    'These are the terms of the demo club. They bind nobody.',
    'Fees are due before the first session of a term. A place that is given up two weeks before the start is refunded in full.',
    'Parents and guardians stay responsible for children until the coach has greeted them, and from the end of the session on.',
    'We keep the medical details that you give us for the coach of the session only.',
  ].join('\n\n'),
  ContentUrl: '/assets/demo-club/terms.html',
  ...buttons,
} satisfies Terms;

/** What the current terms have replaced. */
export const olderTerms = {
  Title: 'Club terms of the opening season',
  Purpose: { code: 0 },
  IsSwitchedOn: false,
  IsDelete: false,
  termsType: 0,
  LegalNotificationText: 'Fees are due before the first session of a term.',
  ContentUrl: '',
  ...buttons,
} satisfies Terms;
