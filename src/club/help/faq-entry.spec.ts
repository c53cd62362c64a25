/*
 * Checks which questions a club shows for its chosen categories, and which of them a search finds.
 */
import { inCategories, matchesSearch } from './faq-entry.ts';

/**
 * Categories occur both as text and as numbers, and the two are compared differently.
 */
const entries = [
  { HelpHeader: 'text one', FaqType: '1' },
  { HelpHeader: 'text two', FaqType: '2' },
  { HelpHeader: 'number two', FaqType: 2 },
  { HelpHeader: 'number three', FaqType: 3 },
  { HelpHeader: 'without a category' },
];

// "1, 2" splits into "1" and " 2". As a number, " 2" equals 2, but as text it differs from "2", so
// only "number two" is found for it.
it.each([
  {
    categories: '',
    shown: ['text one', 'text two', 'number two', 'number three', 'without a category'],
  },
  { categories: '1,2', shown: ['text one', 'text two', 'number two'] },
  { categories: '1, 2', shown: ['text one', 'number two'] },
  { categories: '4', shown: [] },
])('a club with the categories "$categories" shows $shown', ({ categories, shown }) => {
  expect(inCategories(entries, categories).map(({ HelpHeader }) => HelpHeader)).toEqual(shown);
});

it.each([
  { search: 'how do', finds: true },
  { search: 'PAY', finds: true },
  { search: 'pay ', finds: false },
  { search: '   ', finds: true },
  { search: 'refund', finds: false },
])('searching for "$search" finds "How do I pay?": $finds', ({ search, finds }) => {
  expect(matchesSearch({ HelpHeader: 'How do I pay?' }, search)).toBe(finds);
});

// A question that isn't set counts as empty text, so the search doesn't fail on it.
it('no search finds an entry without a question', () => {
  expect(matchesSearch({}, 'pay')).toBe(false);
});
