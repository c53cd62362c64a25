/*
 * Checks which price `currentDatePrice` returns for a row, given what the row shows, whether its
 * member flag is set and how many dates share its day.
 */
import { expect, it } from 'vitest';
import type { Session } from '../../session/session-record.ts';
import { currentDatePrice } from './current-date-price.ts';

const date = { SessionDate: '2099-03-05', AmountForMember: '5', AmountForNonMember: '£6,50' };
/**
 * `morning` and `afternoon` share a day, so the member fee of 8.01 is split in two and 4.01 is a
 * valid share, but 4.50 isn't. `next` is alone on its day and costs the full 8.01.
 */
const session = {
  FeesPerDayForMember: '8.01',
  FeesPerDayForNonMember: '9.50',
  Sessions: { morning: date, afternoon: date, next: { ...date, SessionDate: '2099-03-12' } },
} as object as Session;

it.each([
  { when: 'a member booked only this date', shown: '5.00', IsEnable: true, price: '5' },
  { when: 'a member booked the whole day', shown: '4.01', IsEnable: true, price: '4.01' },
  { when: "someone who isn't a member booked it", shown: '6.50', price: '£6,50' },
  { when: 'the club has changed the price', shown: '4.50', IsEnable: true, price: '5' },
  {
    when: 'it is the only date of its day',
    date: 'next',
    shown: '5.00',
    IsEnable: true,
    price: '8.01',
  },
  { when: 'the club has removed the date', date: 'gone', shown: '5.00', price: undefined },
])('asks for $price if $when', ({ date: WeeklySessionKey = 'morning', shown, IsEnable, price }) => {
  const row = { WeeklySessionKey, SessionFee: shown, IsEnable };
  expect(currentDatePrice(session, row)).toBe(price);
});
