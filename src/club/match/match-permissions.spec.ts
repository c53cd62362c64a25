/*
 * Runs each member through `rolesIn` and `isAllowed` together, so the roles come from the match
 * data and aren't written into the rows. The second table tests `mayCancel`, which also depends on
 * whose invitation it is and on its status.
 */
import { lineupsFor } from './lineups.ts';
import { isAllowed, type MatchAction, mayCancel, rolesIn } from './match-permissions.ts';

const host = [{ Name: 'Sam Hartley', firebaseKey: 'sam' }];
const players = ['sam', 'priya', ''].map((FirebaseKey) => ({ User: { FirebaseKey } }));
const open = { Id: 'match', MatchType: 1, Hosts: host, Result: null };
/** As returned with the list of matches and with the history. */
const published = {
  list: { ...open, Result: { ResultStatus: 1 } },
  history: { ...open, Hosts: [{ Name: 'Sam Hartley' }], Result: { ResultStatus: 1, CreatedAt: 1 } },
};

/**
 * The filtered actions keep this order and are compared with it, so every `may` list must follow
 * it too.
 */
const actions: readonly MatchAction[] = [
  'fill the teams',
  'invite players',
  'delete the match',
  'withdraw',
  'ask to join',
  'publish the result',
];
const hostActions = ['fill the teams', 'invite players', 'delete the match'];

// Hosts have no key in the history, so Sam isn't recognised as host there. That takes away even
// 'fill the teams', which no result ends.
it.each([
  { who: 'the host', member: 'sam', match: open, may: [...hostActions, 'publish the result'] },
  { who: 'the host', member: 'sam', match: published.list, may: hostActions },
  { who: 'the host', member: 'sam', match: published.history, may: [] },
  { who: 'a player', member: 'priya', match: open, may: ['withdraw', 'publish the result'] },
  { who: 'a player', member: 'priya', match: published.history, may: [] },
  { who: 'an invited member', member: 'omar', match: open, may: ['withdraw'] },
  { who: 'another member', member: 'ada', match: open, may: ['ask to join'] },
  { who: 'another member', member: 'ada', match: published.history, may: [] },
  { who: 'someone without a key', member: '', match: open, may: [] },
])('$who may $may if the result is $match.Result', ({ member, match, may }) => {
  const teams = lineupsFor(match, [{ Id: 'a', Participants: players }]);
  // Priya is a player and invited, so she may withdraw and doesn't count as a newcomer.
  const isInvited = ['priya', 'omar'].includes(member);
  const roles = rolesIn(match, member, teams, isInvited);
  expect(actions.filter((action) => isAllowed(action, match, roles))).toEqual(may);
});

// The roles of Sam and Omar allow cancelling in an open match, so their refusals can only come
// from the status.
it.each([
  { who: 'the host', member: 'sam', InviteStatus: 0, may: true },
  { who: 'the host', member: 'sam', InviteStatus: 2, may: false },
  { who: 'the invited player', member: 'omar', InviteStatus: 1, may: true },
  { who: 'the invited player', member: 'omar', InviteStatus: 3, may: false },
  { who: 'another player', member: 'priya', InviteStatus: 0, may: false },
])(
  'lets $who cancel an invitation with status $InviteStatus: $may',
  ({ member, InviteStatus, may }) => {
    // Priya counts as invited here as well. What stops her is that the invitation has Omar's key.
    const roles = rolesIn(open, member, [], member !== 'sam');
    const invitation = { Id: '1', InviteStatus, User: { FirebaseKey: 'omar' } };
    expect(mayCancel(invitation, open, member, roles)).toBe(may);
  },
);
