/*
 * Checks how the club's raw records become listed events, which of them is featured, and which
 * price range the details show. The tests vary one complete record, `fair`, and mostly pass it
 * through `listedEvents` first, because the later functions work on its result.
 */
import { eventWithDetails } from './event-details.ts';
import { eventDays, featuredEvent, listedEvents } from './listed-event.ts';

const fair = {
  Key: 'fair',
  EventName: 'Fair',
  TitleImageUrl: '/fair.svg',
  IsPublish: true,
  EventStartDate: '2026-05-09',
  EventEndDate: '2026-05-10',
  StartTime: '14:30',
  EndTime: '9:05',
};

it('formats an event for the pages', () => {
  // In a list, the entries' keys would be positions such as "0". The record's own `Key` is spread
  // after that, so "fair" wins.
  const [event] = listedEvents([
    {
      ...fair,
      MapLatitude: 51.5,
      MapLongitude: '-0.9',
      TicketType: { a: { TicketType: 'Entry' } },
    },
  ]);
  expect(event).toMatchObject({
    Key: 'fair',
    StartTime: '02:30 PM',
    EndTime: '09:05 AM',
    StartDay: '09',
    EndDayText: 'Sun',
    isMultiDay: false,
    MapUrl: expect.stringMatching(/\?q=51\.5,-0\.9$/),
    TicketType: [{ Key: 'a', TicketType: 'Entry', Categories: [] }],
    Sponsor: [],
  });
  // The flag compares the two dates, so equal dates make it true.
  const [oneDay] = listedEvents([{ ...fair, EventEndDate: fair.EventStartDate }]);
  expect(oneDay?.isMultiDay).toBe(true);
});

it.each([
  { first: '2026-05-09', last: '2026-05-09', days: 'Sat, 9 May' },
  { first: '2026-05-30', last: '2026-06-01', days: 'Sat, 30 May - Mon, 1 Jun' },
  { first: undefined, last: '', days: '' },
])('shows "$days" for an event from $first to $last', ({ first, last, days }) => {
  expect(eventDays(first, last)).toBe(days);
});

it('lists only published events, including incomplete ones', () => {
  // The first is unpublished although it's marked, and the second isn't a record at all. The third
  // has nothing but the flag and must still be listed, with empty texts instead of an error.
  const events = [{ ...fair, IsPublish: false, IsTitleEvent: true }, 'none', { IsPublish: true }];
  expect(listedEvents(events)).toMatchObject([{ StartDay: '', StartTime: '' }]);
  expect(listedEvents(undefined)).toEqual([]);
});

const [one, two, marked, empty] = listedEvents([
  { ...fair, Key: 'one' },
  { ...fair, Key: 'two', IsTitleEvent: true },
  { ...fair, Key: 'marked', IsTitleEvent: true },
  { ...fair, Key: 'empty', IsTitleEvent: true, EventName: '', TitleImageUrl: '' },
]);
// The last marked event wins, so "marked" comes before "two". If that one has neither name nor
// picture, the choice falls to the first event in the list, not to an earlier marked one.
it.each([
  { when: 'two are marked', events: [one!, two!, marked!], shown: 'marked' },
  { when: 'none is marked', events: [one!], shown: 'one' },
  { when: 'the marked one has nothing to show', events: [one!, empty!], shown: 'one' },
  { when: 'there are no events', events: [], shown: undefined },
])('features $shown if $when', ({ events, shown }) => {
  expect(featuredEvent(events)?.Key).toBe(shown);
});

// Prices must be compared as numbers: as text, "9.50" would come after "100.00". A price of 0
// counts as the lowest, while no prices at all leave both ends undefined.
it.each([
  { costs: ['9.50', '10.00', '100.00'], from: 9.5, to: 100 },
  { costs: [0, 8], from: 0, to: 8 },
  { costs: [], from: undefined, to: undefined },
])('has prices from $from to $to', ({ costs, from, to }) => {
  const Categories = Object.fromEntries(costs.map((Cost, index) => [`c${index}`, { Cost }]));
  // Type `b` has no categories and mustn't disturb the range.
  const [event] = listedEvents([{ ...fair, TicketType: { a: { Categories }, b: {} } }]);
  expect(eventWithDetails(event!)).toMatchObject({ TicketLabel: 'TICKETS', EventSummary: '' });
  expect([eventWithDetails(event!).FromCost, eventWithDetails(event!).ToCost]).toEqual([from, to]);
});
