/*
 * Builds the club's questions and answers as a single record, filed under faqPath. A small helper
 * fills in the fields that the entries share, and listOf turns the array into the stored list.
 */
import { type FaqEntry, faqPath } from '../../src/club/help/faq-entry.ts';
import { listOf, type DemoRecords } from './records.ts';

/** Shared by all clubs. The demo club shows its members categories 1 and 2. */
export function faq(): DemoRecords {
  // The category may be text or a number, and the list below holds both '1' and 1. A strict
  // comparison with one form would find only part of a category.
  const entry = (FaqType: string | number, HelpHeader: string, HelpDetails: string) =>
    ({ FaqType, HelpHeader, HelpDetails, IsEnable: true }) satisfies FaqEntry;
  // Two entries stay out of the members' view: the one in category 3 and the last one, whose
  // IsEnable has to follow the spread to replace true.
  return {
    [faqPath]: listOf('Faq', [
      entry(
        '1',
        'How do I enrol my child in a session?',
        'Open Sessions, choose one and enrol. You’ll find it on your home screen, where you can pay for it.',
      ),
      entry(
        '1',
        'What if a session is full?',
        'Open the session and tap Ask the coach. Places often come up in the first week of term.',
      ),
      entry(
        1,
        'My child is ill, has moved to another group or simply doesn’t want to go any more. Can I cancel the place, and until when?',
        'Yes. Open the session on your home screen and tap Remove.\n\nTo see what the club refunds, read its terms: open the menu, then About Us.',
      ),
      entry(
        2,
        'How do I pay?',
        'By card in the app. Many clubs also take cash, bank transfers or childcare vouchers. The payment page shows what yours accepts.',
      ),
      entry(
        '2',
        'Where do I find my receipts?',
        'Open Payments and tap a payment. We also email you each receipt.',
      ),
      entry('3', 'How do I set up a new venue?', 'In the admin app, under Venues.'),
      { ...entry('1', 'Is the app free in July?', 'It always is.'), IsEnable: false },
    ]),
  };
}
