/*
 * Checks the text that the page for a booked school place shows. Each case lays its changes over a
 * shared base place, renders the page with an empty in-memory database, and compares the
 * paragraphs and the payment details with the expected lists. Nobody signs in first, because the
 * component takes the place from its input.
 */
import { TestBed } from '@angular/core/testing';
import type { SchoolPlace } from '../../../club/school/school-places.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { showPage } from '../../../testing/screen.ts';
import { BookedSchoolSessionDetails } from './booked-school-session-details.ts';

/**
 * The transaction date has no leading zeros, so the expected "09-Jan-2024" also proves that the
 * day is padded.
 */
const place = {
  SessionName: 'After-school Tennis',
  SchoolName: 'Oakfield',
  StartDate: '2024-01-09',
  EndDate: '2024-03-26',
  StartTime: '15:30',
  UserName: 'Kofi Osei',
  AmountPayStatus: 'Pending Verification',
  AmountPaid: '65.00',
  PaidBy: 'Cash',
  TransactionNo: 'request',
  TransactionDate: '2024-1-9',
} as SchoolPlace;
const always = ['2024-01-09 To 2024-03-26, 15:30', 'Oakfield', 'Kofi Osei'];

it.each<{ what: string; changes: Partial<SchoolPlace>; lines: string[]; payment: string[] }>([
  {
    what: 'a place with a pending payment',
    changes: {},
    lines: [...always, '65.00 Cash Pending Verification'],
    payment: ['request', '09-Jan-2024'],
  },
  {
    what: 'a paid place with comments',
    changes: {
      AmountPayStatus: 'Paid',
      TransactionDate: '2024-10-15',
      Comments: 'At the gate<br>',
    },
    lines: [...always, '65.00 Cash Paid', 'At the gate'],
    payment: ['request', '15-Oct-2024'],
  },
  {
    what: 'a place without a start date, a time and a school',
    changes: { StartDate: undefined, StartTime: undefined, SchoolName: undefined },
    lines: ['Until 2024-03-26', 'Kofi Osei', '65.00 Cash Pending Verification'],
    payment: ['request', '09-Jan-2024'],
  },
  {
    what: 'an unpaid place',
    changes: { AmountPayStatus: 'Due', TransactionNo: undefined, TransactionDate: undefined },
    lines: always,
    payment: ['', ''],
  },
])('shows $lines for $what', async ({ changes, lines, payment }) => {
  TestBed.configureTestingModule({
    providers: provideTestPhone(new MemoryDatabase()),
  });
  // A key whose value is undefined still overrides the base place when spread, which is how a case
  // takes a field away.
  const page = await showPage(BookedSchoolSessionDetails, {
    SchoolSession: { ...place, ...changes },
  });
  // Template line breaks and indentation end up in textContent, so runs of white space become one
  // space before comparing.
  const texts = (selector: string) =>
    [...page.nativeElement.querySelectorAll(selector)].map((part: HTMLElement) =>
      part.textContent.replace(/\s+/g, ' ').trim(),
    );
  // The whole list is compared, so a surplus paragraph fails too: the 'Due' case proves that the
  // amount line is gone.
  expect(texts('p')).toEqual(lines);
  expect(texts('dd')).toEqual(payment);
});
