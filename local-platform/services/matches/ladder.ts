/*
 * Works out a club's rankings from its stored matches on each request, so there are no running
 * totals to keep up to date. Matches with a result give points to the players of both teams; then
 * the players are filtered by age, sorted and ranked. The head-to-head query does the same with a
 * fixed range, from 16 up.
 */
import { ageByMonth } from '../../../src/services/calendar/calendar-day.ts';
import type { HeadToHeadRow } from '../../../src/services/web/match-records.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf, textOf } from '../fields.ts';
import type { Resolvers } from '../graphql-operation.ts';
import { getPerson } from '../people.ts';
import { matchesOf, playersOf } from './match-store.ts';

/**
 * For each match, by whether the player's team won. One win and two losses make 10 + 2 + 2 = 14.
 */
const points = { won: 10, played: 2 };

export function ageCategoriesPath(parentClub: string): string {
  return `LocalPlatform/AgeCategory/${parentClub}`;
}

/**
 * Ranks the players in this age range who have played a match with a result. Players with equal
 * points share a rank.
 */
function ladder(database: RecordTree, parentClub: string, from: number, to: number) {
  const played = new Map<string, { Points: number; TotalMatches: number; last: string }>();
  for (const [, { Team, Result, MatchStartDate }] of matchesOf(database, parentClub)) {
    // Only the result matters here. `IsActive` isn't checked, so deleted matches keep counting.
    if (!Result) continue;
    for (const [id, team] of Object.entries(Team)) {
      for (const player of playersOf(team)) {
        const before = played.get(player) ?? { Points: 0, TotalMatches: 0, last: '' };
        // The later date is found by comparing texts, which needs dates that start with the year,
        // such as '2099-01-01 10:00'.
        played.set(player, {
          Points: before.Points + (id === Result.WinnerId ? points.won : points.played),
          TotalMatches: before.TotalMatches + 1,
          last: before.last > MatchStartDate ? before.last : MatchStartDate,
        });
      }
    }
  }
  const players = [...played]
    .map(([key, player]) => ({ ...player, person: getPerson(database, parentClub, key) }))
    .filter(({ person }) => {
      const age = ageByMonth(textOf(person.DOB));
      return age >= from && age <= to;
    })
    .sort((one, other) => other.Points - one.Points);
  // Needs the sorted list, as a rank is the position of the first player with the same points.
  // Points of 30, 20, 20 and 10 give the ranks 1, 2, 2 and 4.
  return players.map(({ person, Points, TotalMatches, last }): HeadToHeadRow => ({
    FirstName: textOf(person.FirstName),
    LastName: textOf(person.LastName),
    rank: 1 + players.findIndex((player) => player.Points === Points),
    Points,
    TotalMatches,
    LastMatchPlayed: last,
  }));
}

export const ladderFields: Resolvers = {
  getAgeCategories: ({ ParentClub }, { database }) =>
    Object.values(fieldsOf(database.read(ageCategoriesPath(textOf(ParentClub))))),
  getLadder({ ladderInput }, { database }) {
    const { ParentClubKey, AgeFrom, AgeTo } = fieldsOf(ladderInput);
    return ladder(database, textOf(ParentClubKey), Number(AgeFrom), Number(AgeTo));
  },
  getHeadToHead: ({ headToHeadInput }, { database }) =>
    ladder(database, textOf(fieldsOf(headToHeadInput)['ParentClubKey']), 16, Infinity),
};
