import { afterEach, beforeEach, expect, it } from 'vitest';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { startPlatform, type RunningPlatform } from '../../server.ts';

const { parentClub, riverside, leo, anastasia, mia } = demoKeys;
const [juniorOpen, clubSingles] = ['-DemoTournament1Juni', '-DemoTournament2Sing'];

let platform: RunningPlatform;
beforeEach(async () => {
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

async function post(path: string, fields: Record<string, string>): Promise<Response> {
  return fetch(platform.origin + path, { method: 'POST', body: new URLSearchParams(fields) });
}

/** The card page's address, or why there is none. */
async function checkout(memberKey: string, tournament = juniorOpen, amount = '12.00') {
  const answer = await post('/nest/turnament/getpaymentsession', {
    ...{ amount, currency: 'GBP', parentclubKey: parentClub, clubKey: riverside, memberKey },
    'turnamentDetails[TournamentKey]': tournament,
  });
  const { data, message } = (await answer.json()) as never;
  return data ? `/card-payment/stripe/${data['sessionId']}` : message;
}

it.each([
  { who: 'a new player into the last group', player: leo, group: '-DemoGroup0000000002' },
  { who: 'one who owes it, in her own group', player: anastasia, group: '-DemoGroup0000000001' },
])('enters $who when the card has paid, once', async ({ player, group }) => {
  const page = await checkout(player);
  const paid = await post(page, { number: '1'.repeat(16) });
  expect(await paid.text()).toContain('£12.00 paid');
  const entry = { AmountPayStatus: 'Paid', AmountPaid: '12.00', ActiveGroupKey: group };
  const place = `Tournament/${parentClub}/${juniorOpen}/Group/${group}/Member/${player}`;
  const own = `Member/${parentClub}/${riverside}/${player}/Tournament/${juniorOpen}`;
  expect([place, own].map((copy) => platform.database.read(copy))).toMatchObject([entry, entry]);
  expect(await checkout(player)).toBe('Junior Open has already been paid.');
});

it.each([
  { what: 'a second payment', order: [mia], says: 'Junior Open has already been paid.' },
  {
    what: 'a full tournament',
    order: [leo, clubSingles],
    says: 'Club Singles Championship is full.',
  },
  {
    what: 'too little',
    order: [leo, juniorOpen, '1.00'],
    says: 'The entry fee for Junior Open is 12.00.',
  },
  { what: 'an unknown tournament', order: [leo, 'none'], says: "We can't find this tournament." },
])('refuses $what', async ({ order, says }) => {
  expect(await checkout(...(order as [string]))).toBe(says);
});
