import { cardColour } from './loyalty-card.ts';

const Theme = {
  HeaderBG: '',
  TabBG: '',
  TabText: '',
  LoyaltyCardTheme: { 'bg-color': '#1b6fb5' },
};

it.each([
  { when: 'the club gives it the theme', club: { LoyaltyCardTheme: true, Theme }, is: '#1b6fb5' },
  { when: 'the club does not', club: { Theme }, is: '#000000' },
  { when: 'the theme has none', club: { LoyaltyCardTheme: true }, is: '#000000' },
])('the colour is $is when $when', ({ club, is }) => {
  expect(cardColour(club)).toBe(is);
});
