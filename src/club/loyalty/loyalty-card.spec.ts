/*
 * Checks that the card takes its colour from the theme only if the club switches this on and the
 * theme exists.
 */
import { cardColour } from './loyalty-card.ts';

/**
 * The club's switch and this object inside the theme share the name LoyaltyCardTheme.
 */
const Theme = {
  HeaderBG: '',
  TabBG: '',
  TabText: '',
  LoyaltyCardTheme: { 'bg-color': '#1b6fb5' },
};

it.each([
  { when: 'the card uses the theme', club: { LoyaltyCardTheme: true, Theme }, colour: '#1b6fb5' },
  { when: "the card doesn't use the theme", club: { Theme }, colour: '#000000' },
  { when: 'there is no theme', club: { LoyaltyCardTheme: true }, colour: '#000000' },
])('the colour is $colour when $when', ({ club, colour }) => {
  expect(cardColour(club)).toBe(colour);
});
