import { cardColour, pointsValue } from './loyalty-card.ts';

it.each([
  { points: 250, factor: 100, value: '2.50' },
  { points: 10, factor: '4', value: '2.50' },
  { points: 0, factor: 100, value: '0.00' },
  { points: 1005, factor: 1000, value: '1.01' },
  { points: 10, factor: 0, value: undefined },
  { points: 10, factor: undefined, value: undefined },
])('$points points at $factor for one are worth $value', ({ points, factor, value }) => {
  const setup = { LoyaltyPointName: 'Points', PointConversionFactor: factor };
  expect(pointsValue(points, setup)).toBe(value);
});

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
