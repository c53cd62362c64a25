import { type FaqEntry, faqPath } from '../../src/club/help/faq-entry.ts';
import { listOf, type DemoRecords } from './records.ts';

/** What members of all clubs ask. The demo club shows the categories 1 and 2 to its members. */
export function faq(): DemoRecords {
  const entry = (FaqType: string | number, HelpHeader: string, HelpDetails: string) =>
    ({ FaqType, HelpHeader, HelpDetails, IsEnable: true }) satisfies FaqEntry;
  return {
    [faqPath]: listOf('Faq', [
      entry(
        '1',
        'How do I enrol my child in a session?',
        'Open Sessions and choose one. Its place shows on your home screen, and you can pay for it there.',
      ),
      entry(
        '1',
        'What happens when a session is full?',
        'Ask the coach: open the session and tap the letter. Places become free most often in the first week of a term.',
      ),
      entry(
        1,
        'Can I give a place back, and until when, if my child is ill, has moved to another group or simply doesn’t want to go any more?',
        'Yes. Open the session on your home screen and tap Remove.\n\nWhat the club refunds stands in its terms: open the menu, then About Us.',
      ),
      entry(
        2,
        'How do I pay?',
        'By card in the app. Many clubs also take cash at the desk, a bank transfer or childcare vouchers: the payment page shows what yours takes.',
      ),
      entry(
        '2',
        'Where do I find my receipts?',
        'Open Payments and tap what you have paid. You also get each receipt by e-mail.',
      ),
      entry('3', 'How do I set up a new venue?', 'In the club’s administration, under Venues.'),
      { ...entry('1', 'Is the app free in July?', 'It always is.'), IsEnable: false },
    ]),
  };
}
