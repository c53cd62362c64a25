import { inCategories, matchesSearch } from './faq-entry.ts';

const entries = [
  { HelpHeader: 'text one', FaqType: '1' },
  { HelpHeader: 'text two', FaqType: '2' },
  { HelpHeader: 'number two', FaqType: 2 },
  { HelpHeader: 'number three', FaqType: 3 },
  { HelpHeader: 'without a category' },
];

it.each([
  {
    categories: '',
    shown: ['text one', 'text two', 'number two', 'number three', 'without a category'],
  },
  { categories: '1,2', shown: ['text one', 'text two', 'number two'] },
  { categories: '1, 2', shown: ['text one', 'number two'] },
  { categories: '4', shown: [] },
])('a club of the categories "$categories" shows $shown', ({ categories, shown }) => {
  expect(inCategories(entries, categories).map(({ HelpHeader }) => HelpHeader)).toEqual(shown);
});

it.each([
  { sought: 'how do', finds: true },
  { sought: 'PAY', finds: true },
  { sought: 'pay ', finds: false },
  { sought: '   ', finds: true },
  { sought: 'refund', finds: false },
])('"$sought" finds "How do I pay?": $finds', ({ sought, finds }) => {
  expect(matchesSearch({ HelpHeader: 'How do I pay?' }, sought)).toBe(finds);
});

it('an entry without a question is found by no word', () => {
  expect(matchesSearch({}, 'pay')).toBe(false);
});
