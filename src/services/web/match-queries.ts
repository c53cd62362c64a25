/** The fields that `MATCHES` and `PLAYED_MATCHES` share. */
const MATCH = `
  Id IsActive IsEnable CreatedAt CreatedBy MatchVisibility GameType MatchType PaymentType ResultStatus
  MatchStatus VenueName Details MatchStartDate Capacity MatchTitle
  Activity { ActivityName }
  Teams { Id TeamName TeamPoint ResultStatus Participants { User { FirstName LastName FirebaseKey } } }
`;

/**
 * `MatchService` reads the rows from `data` by the name of the outer field, so `fetchMatches` here
 * must equal the string passed to its `list`. With a different name, `list` would return an empty
 * array instead of failing.
 */
export const MATCHES = `
  query fetchMatches($fetchMatchesInput: FetchMatchesInput!) {
    fetchMatches(fetchMatchesInput: $fetchMatchesInput) {
      ${MATCH}
      Result { ResultStatus Winner { Id } }
      Hosts { Name firebaseKey }
    }
  }
`;

/**
 * Uses the same server field and input type as `MATCHES`; `MatchService` tells them apart by
 * sending `FetchType` 3 here and 6 there. Only this query asks for the score in `ResultDetails`
 * and for the description.
 */
export const PLAYED_MATCHES = `
  query fetchMatches($fetchMatchesInput: FetchMatchesInput!) {
    fetchMatches(fetchMatchesInput: $fetchMatchesInput) {
      ${MATCH}
      Result { CreatedAt ResultStatus resultDescription ResultDetails Winner { Id } }
      Hosts { Name }
    }
  }
`;

/**
 * Variable names are case-sensitive and differ between these queries: `$parentClub` here,
 * `$ParentClub` in `VENUES`, `$parentclubid` in `INVITABLE_MEMBERS`. Each must match the key in
 * the object that `MatchService` passes.
 */
export const AGE_CATEGORIES = `
  query getAgeCategories($parentClub: String!) {
    getAgeCategories(ParentClub: $parentClub) { Id CategoryName AgeFrom AgeTo Description }
  }
`;

export const LADDER = `
  query getLadder($ladderInput: FetchLadderInput!) {
    getLadder(ladderInput: $ladderInput) { FirstName LastName rank Points }
  }
`;

/**
 * The input holds only the club's key and a `LadderType`, so the rows aren't limited to one member
 * or a pair of them.
 */
export const HEAD_TO_HEAD = `
  query getHeadToHead($headToHeadInput: HeadToHeadInput!) {
    getHeadToHead(headToHeadInput: $headToHeadInput) {
      FirstName LastName rank Points LastMatchPlayed TotalMatches
    }
  }
`;

export const VENUES = `
  query getAllClubVenues($ParentClub: String!) {
    getAllClubVenues(ParentClub: $ParentClub) { ClubName ClubKey }
  }
`;

/**
 * The server's field is spelt `saveMatchDeatils`, so correcting it here alone would make the
 * request fail. `saveMatch` ignores the fields that come back.
 */
export const SAVE_MATCH = `
  mutation saveMatchDeatils($matchInput: CreateMatchInput!) {
    saveMatchDeatils(matchInput: $matchInput) {
      Id IsActive IsEnable MatchVisibility GameType MatchType PaymentType ResultStatus MatchStatus
      VenueName Details MatchStartDate Capacity MatchTitle
      Activity { ActivityName }
      Hosts { Name }
      Result { ResultStatus ResultDetails }
    }
  }
`;

export const INVITABLE_MEMBERS = `
  query getAllMembersByParentClubNMemberType($parentclubid: String!) {
    getAllMembersByParentClubNMemberType(ParentClubKey: $parentclubid) {
      FirebaseKey FirstName LastName DOB
    }
  }
`;

/**
 * This field is requested without a selection in braces, which GraphQL allows only for scalar or
 * enum results. The same holds for `ANSWER_INVITATION` and `DELETE_MATCH`.
 */
export const INVITE_PLAYERS = `
  mutation invitePlayers($InvitationInput: InvitationInput!) {
    invitePlayers(InvitationInput: $InvitationInput)
  }
`;

export const INVITATIONS = `
  query checkAllParticipantsStatus($UserInput: UserInvitationStatus!) {
    checkAllParticipantsStatus(UserInput: $UserInput) {
      Id ParticipationStatus InviteStatus InviteType TotalPoints
      User { FirstName LastName Gender DOB FirebaseKey }
    }
  }
`;

/**
 * Adds each participant's payment and invitation codes, which the teams in `MATCH` lack.
 */
export const TEAMS = `
  query getTeamsByMatch($matchDetailsInput: FetchTeamsInput!) {
    getTeamsByMatch(matchDetailsInput: $matchDetailsInput) {
      Id TeamName TeamPoint ResultStatus
      Participants {
        PaymentStatus InviteStatus InviteType ParticipationStatus
        User { FirstName LastName FirebaseKey }
      }
    }
  }
`;

/**
 * Also withdraws an invitation: `cancelInvitation` sends it with the invited player's key and
 * `InviteStatus` 3.
 */
export const ANSWER_INVITATION = `
  mutation inviteResponse($InvitationResponseInput: UserInviteResponseInput!) {
    inviteResponse(InvitationResponseInput: $InvitationResponseInput)
  }
`;

/**
 * The answer doesn't include the players, so a changed line-up has to be read again with `TEAMS`.
 */
export const UPDATE_TEAM = `
  mutation updateTeam($ModifyTeamDetailsInput: TeamInput!) {
    updateTeam(ModifyTeamDetailsInput: $ModifyTeamDetailsInput) { TeamName Description ResultStatus }
  }
`;

export const DELETE_MATCH = `
  mutation deleteMatch($deleteMatchInput: DeleteMatchInput!) {
    deleteMatch(deleteMatchInput: $deleteMatchInput)
  }
`;

export const PUBLISH_RESULT = `
  mutation publishResult($resultInput: CreateResultInput!) {
    publishResult(resultInput: $resultInput) {
      ResultDetails ResultStatus resultDescription PublishedByApp
    }
  }
`;
