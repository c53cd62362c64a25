/*
 * Tests the searches for matches and for the ladder, and the order of matches by start. The two
 * searches differ in what they compare, so each table includes text that must find nothing.
 */
import { searchLadder } from './ladder-search.ts';
import { searchMatches } from './match-search.ts';
import { latestFirst, startText } from './match-start.ts';

/**
 * One match has the word only in its title, one only in its activity, and the last has null
 * everywhere, which must not make the search fail.
 */
const matches = [
  { Id: 'night', MatchTitle: 'Club Tennis Night', Hosts: [{ Name: 'Sam Hartley' }] },
  { Id: 'tennis', Activity: { ActivityName: 'Tennis' }, Hosts: [{ Name: null }] },
  { Id: 'bare', MatchTitle: null, Activity: null, Hosts: null },
];

// 'tennis ' with its space is part of "Club Tennis Night" but not of "Tennis", so only the first
// is found.
it.each([
  { text: 'TENNIS', finds: ['night', 'tennis'], by: 'part of a title or an activity' },
  { text: 'sam hartley', finds: ['night'], by: 'the full name of a host' },
  { text: 'sam', finds: [], by: "part of a host's name" },
  { text: 'tennis ', finds: ['night'], by: 'text including its spaces' },
  { text: '  ', finds: ['night', 'tennis', 'bare'], by: 'spaces alone' },
])('finds $finds by $by', ({ text, finds }) => {
  expect(searchMatches(text, matches).map(({ Id }) => Id)).toEqual(finds);
});

it("sorts the latest start first, and those that can't be read last", () => {
  // 'soon' and null both count as 0 when sorting, which puts them after every real date here.
  const starts = ['2021-05-03 09:00', 'soon', '2021-05-03 14:30', null, '2021-05-04 08:00'];
  const sorted = latestFirst(starts.map((MatchStartDate) => ({ MatchStartDate })));
  expect(sorted.map(({ MatchStartDate }) => startText(MatchStartDate))).toEqual([
    '04-May-2021, 08:00 AM',
    '03-May-2021, 02:30 PM',
    '03-May-2021, 09:00 AM',
    '',
    '',
  ]);
});

// Ranks are searched as text, so "1" also finds 10 and 21. "IV" finds Ivo and Olivia, but the last
// name Brandt finds nobody.
it.each([
  { text: '1', finds: [1, 10, 21] },
  { text: 'IV', finds: [2, 21] },
  { text: 'brandt', finds: [] },
  { text: ' ', finds: [1, 2, 10, 21, undefined] },
])('finds the ranks $finds on the ladder for "$text"', ({ text, finds }) => {
  const rows = [
    { FirstName: 'Nia', rank: 1 },
    { FirstName: 'Ivo', LastName: 'Brandt', rank: 2 },
    { FirstName: null, rank: 10 },
    { FirstName: 'Olivia', rank: 21 },
    {},
  ];
  expect(searchLadder(text, rows).map(({ rank }) => rank)).toEqual(finds);
});
