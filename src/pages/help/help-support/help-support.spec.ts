/*
 * Checks which questions the page shows for a club's settings, a search and a change by the club.
 * open() writes four entries, signs the member in and stores the club before it creates the page.
 * It returns functions that query the page anew on each call, so a test can compare the list
 * before and after a step.
 */
import { TestBed } from '@angular/core/testing';
import { faqPath } from '../../../club/help/faq-entry.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { HelpSupportPage } from './help-support.ts';

const question = (HelpHeader: string, FaqType = '1', IsEnable = true) => ({
  HelpHeader,
  FaqType,
  IsEnable,
  HelpDetails: `About: ${HelpHeader}`,
});

async function open(parentClubInfo: unknown) {
  const club = new PayingFamily();
  // With the categories '1,2', a and b remain: c is in category 3, and d is disabled. A club that
  // sets no categories gets a, b and c.
  club.database.records.write(faqPath, {
    a: question('How do I pay?'),
    b: question('Where is my receipt?'),
    c: question('How do I set up a venue?', '3'),
    d: question('Is it free?', '1', false),
  });
  TestBed.configureTestingModule({ providers: club.providers });
  await club.signIn();
  localStorage.setItem('ParentClubInfo', JSON.stringify(parentClubInfo));
  const page = await showPage(HelpSupportPage);
  const element = page.nativeElement as HTMLElement;
  // Entries that don't match stay in the page as hidden elements, so they have to be left out
  // here. An index therefore refers to the visible questions only.
  const questions = () => [
    ...element.querySelectorAll<HTMLDetailsElement>('details:not([hidden])'),
  ];
  const shown = () => questions().map((one) => one.querySelector('summary')?.textContent.trim());
  return { club, page, element, questions, shown };
}

it('shows the chosen categories, searches them, and keeps an open question open', async () => {
  const { questions, shown } = await open([{ MemberFAQ: '1,2' }]);
  expect(shown()).toEqual(['How do I pay?', 'Where is my receipt?']);

  // The search hides this open question. It must still be open when the search is cleared, which
  // would fail if the page removed its element and created it again.
  questions()[0]!.open = true;
  await enter('input', 'RECEIPT');
  expect(shown()).toEqual(['Where is my receipt?']);
  await enter('input', '');
  expect(questions().map(({ open }) => open)).toEqual([true, false]);
});

it('shows all questions again, closed, after the club changes an answer', async () => {
  const { club, page, element, questions, shown } = await open([{}]);
  questions()[1]!.open = true;
  await enter('input', 'pay');
  club.database.records.write(`${faqPath}/a/HelpDetails`, 'By card.');
  await waitUntilStable(page);
  // All three show although the field still says 'pay': the change resets the search, but not the
  // text in the field.
  expect(shown()).toHaveLength(3);
  expect(questions().some(({ open }) => open)).toBe(false);
  expect(element.querySelector('input')?.value).toBe('pay');
});

// Both are stored as valid JSON but describe no club, and the page then has to show its empty
// state.
it.each([{ stored: '' }, { stored: null }])(
  'is empty if the phone has stored the club as "$stored"',
  async ({ stored }) => {
    const { element, shown } = await open(stored);
    expect(shown()).toEqual([]);
    expect(element.textContent).toContain('No questions found');
  },
);
