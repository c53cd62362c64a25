import { inject, Injectable } from '@angular/core';
import { GraphQLClient } from './graphql-client.ts';
import {
  AGE_CATEGORIES,
  ANSWER_INVITATION,
  DELETE_MATCH,
  HEAD_TO_HEAD,
  INVITABLE_MEMBERS,
  INVITATIONS,
  INVITE_PLAYERS,
  LADDER,
  MATCHES,
  PLAYED_MATCHES,
  PUBLISH_RESULT,
  SAVE_MATCH,
  TEAMS,
  UPDATE_TEAM,
  VENUES,
} from './match-queries.ts';
import type {
  AgeCategory,
  ClubVenue,
  HeadToHeadRow,
  InvitableMember,
  InvitedParticipant,
  LadderRow,
  MatchRecord,
  MatchTeam,
  NewMatch,
  NewResult,
} from './match-records.ts';

interface SignedInKeys {
  readonly parentClubKey: string;
  readonly memberKey: string;
}

/**
 * Matches, their players and results, and the ladder. Nothing is cached. Names in PascalCase are
 * those of the server's inputs.
 */
@Injectable({ providedIn: 'root' })
export class MatchService {
  private readonly graphQL = inject(GraphQLClient);

  /** All matches that the member may see. Their results only contain a status and the winner. */
  matches(member: SignedInKeys): Promise<MatchRecord[]> {
    return this.fetchMatches(MATCHES, member, 6);
  }

  /** Matches that the member has played, with their full results. Their hosts have only a name. */
  playedMatches(member: SignedInKeys): Promise<MatchRecord[]> {
    return this.fetchMatches(PLAYED_MATCHES, member, 3);
  }

  ageCategories(parentClub: string): Promise<AgeCategory[]> {
    return this.list('getAgeCategories', AGE_CATEGORIES, { parentClub });
  }

  ladder(
    { parentClubKey, memberKey }: SignedInKeys,
    { AgeFrom, AgeTo }: Pick<AgeCategory, 'AgeFrom' | 'AgeTo'>,
  ): Promise<LadderRow[]> {
    const ladderInput = {
      ParentClubKey: parentClubKey,
      MemberKey: memberKey,
      AppType: 1,
      AgeFrom,
      AgeTo,
    };
    return this.list('getLadder', LADDER, { ladderInput });
  }

  headToHead(parentClubKey: string): Promise<HeadToHeadRow[]> {
    const headToHeadInput = { ParentClubKey: parentClubKey, LadderType: 2 };
    return this.list('getHeadToHead', HEAD_TO_HEAD, { headToHeadInput });
  }

  venues(parentClubKey: string): Promise<ClubVenue[]> {
    return this.list('getAllClubVenues', VENUES, { ParentClub: parentClubKey });
  }

  /** The member becomes the match's host. */
  async saveMatch({ parentClubKey, memberKey }: SignedInKeys, match: NewMatch): Promise<void> {
    const matchInput = {
      ...match,
      CreatedBy: memberKey,
      MatchCreator: 1,
      MatchStatus: 0,
      ParentClubKey: parentClubKey,
      MatchPaymentType: 0,
      MemberFees: 0,
      NonMemberFees: 0,
      Hosts: { FirebaseKey: memberKey, RoleType: 1, UserType: 1 },
    };
    await this.graphQL.mutate(SAVE_MATCH, { matchInput });
  }

  /** All members of the club, including the signed-in one. */
  invitableMembers(parentClubKey: string): Promise<InvitableMember[]> {
    return this.list('getAllMembersByParentClubNMemberType', INVITABLE_MEMBERS, {
      parentclubid: parentClubKey,
    });
  }

  /** If members invite only themselves, the server treats it as a request to join. */
  async invitePlayers(
    { parentClubKey, memberKey }: SignedInKeys,
    MatchId: string,
    playerKeys: readonly string[],
  ): Promise<void> {
    const InvitationInput = {
      ParentClubKey: parentClubKey,
      MatchId,
      InvitedBy: memberKey,
      appType: 2,
      Users: playerKeys,
    };
    await this.graphQL.mutate(INVITE_PLAYERS, { InvitationInput });
  }

  /** All invitations to a match, not only the member's own. */
  invitations(MatchId: string, memberKey: string): Promise<InvitedParticipant[]> {
    const UserInput = { MatchId, MemberKey: memberKey };
    return this.list('checkAllParticipantsStatus', INVITATIONS, { UserInput }, 'no-cache');
  }

  async cancelInvitation(MatchId: string, playerKey: string): Promise<void> {
    const InvitationResponseInput = {
      MatchId,
      MemberKey: playerKey,
      ParticipationStatus: 0,
      InviteStatus: 3,
    };
    await this.graphQL.mutate(ANSWER_INVITATION, { InvitationResponseInput });
  }

  teams(MatchId: string): Promise<MatchTeam[]> {
    return this.list('getTeamsByMatch', TEAMS, { matchDetailsInput: { MatchId } }, 'no-cache');
  }

  /** Replaces the whole team with these players, in the order of their positions. */
  async updateTeam(MatchId: string, TeamId: string, playerKeys: readonly string[]): Promise<void> {
    const ModifyTeamDetailsInput = { TeamId, MatchId, Players: playerKeys };
    await this.graphQL.mutate(UPDATE_TEAM, { ModifyTeamDetailsInput });
  }

  async deleteMatch(parentClubKey: string, MatchId: string): Promise<void> {
    const deleteMatchInput = { ParentClubKey: parentClubKey, MatchId };
    await this.graphQL.mutate(DELETE_MATCH, { deleteMatchInput });
  }

  async publishResult(memberKey: string, result: NewResult): Promise<void> {
    const resultInput = {
      ...result,
      CreatedBy: memberKey,
      ResultStatus: 1,
      PublishedBy: memberKey,
    };
    await this.graphQL.mutate(PUBLISH_RESULT, { resultInput });
  }

  private fetchMatches(
    query: string,
    { parentClubKey, memberKey }: SignedInKeys,
    FetchType: 3 | 6,
  ): Promise<MatchRecord[]> {
    const fetchMatchesInput = { ParentClubKey: parentClubKey, MemberKey: memberKey, FetchType };
    return this.list('fetchMatches', query, { fetchMatchesInput });
  }

  private async list<Row>(
    field: string,
    query: string,
    variables: object,
    policy: 'network-only' | 'no-cache' = 'network-only',
  ): Promise<Row[]> {
    const data = await this.graphQL.query<Record<string, Row[] | null>>(query, variables, policy);
    return data[field] ?? [];
  }
}
