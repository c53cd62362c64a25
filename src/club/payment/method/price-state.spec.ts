/*
 * Checks that `priceState` keeps apart values that haven't loaded, missing prices and zero, and
 * judges the sum with the surcharge.
 */
import { priceState } from './price-state.ts';

// Without a price, the state stays "missing" although the surcharge of 0.20 is above zero. With an
// amount of 0.00, a surcharge of 5 is payable.
it.each([
  { when: "the amount hasn't loaded", amount: undefined, surcharge: '0', state: 'loading' },
  { when: "the surcharge hasn't loaded", amount: '80', surcharge: undefined, state: 'loading' },
  { when: 'the club has no price', amount: '', surcharge: '0.20', state: 'missing' },
  { when: 'the price is a text', amount: 'on request', surcharge: '0.20', state: 'missing' },
  { when: 'it costs nothing', amount: '£0', surcharge: '0.00', state: 'free' },
  { when: 'discounts exceed the price', amount: '-27.50', surcharge: '0.00', state: 'free' },
  { when: 'only the admin fee remains', amount: '0.00', surcharge: '5', state: 'payable' },
  { when: 'it has a price', amount: '12,50', surcharge: '0', state: 'payable' },
])('is $state if $when', ({ amount, surcharge, state }) => {
  expect(priceState(amount, surcharge)).toBe(state);
});
