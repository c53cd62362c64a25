/*
 * Tests paying for a tournament entry over HTTP, in the two steps of a real payment: `checkout`
 * asks for a card page, then a card number is posted to that page. The tests look at the returned
 * text and at the records in the database. Each test has its own platform with a new demo club, so
 * its changes don't reach the next one.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { startPlatform, type RunningPlatform } from '../../server.ts';

const { parentClub, riverside, leo, anastasia, mia } = demoKeys;
const [juniorOpen, clubSingles] = ['-DemoTournament1Juni', '-DemoTournament2Sing'];

let platform: RunningPlatform;
beforeEach(async () => {
  // Port 0 lets the system pick a free port, so the tests must take the address from
  // `platform.origin`.
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

/**
 * `URLSearchParams` makes `fetch` send a form. Names in brackets, such as
 * `turnamentDetails[TournamentKey]`, stand for nested fields.
 */
async function post(path: string, fields: Record<string, string>): Promise<Response> {
  return fetch(platform.origin + path, { method: 'POST', body: new URLSearchParams(fields) });
}

/** Returns the path of the card page, or the error message. */
async function checkout(
  memberKey: string,
  tournament = juniorOpen,
  amount = '12.00',
  shownFee = '12.00',
) {
  // `amount` is the money offered and `shownFee` the price the member saw. They are separate
  // parameters because the platform checks each of them against the fee.
  const response = await post('/nest/turnament/getpaymentsession', {
    amount,
    currency: 'GBP',
    parentclubKey: parentClub,
    clubKey: riverside,
    memberKey,
    'turnamentDetails[TournamentKey]': tournament,
    'turnamentDetails[TotalAmount]': shownFee,
  });
  const { data, message } = (await response.json()) as never;
  return data ? `/card-payment/stripe/${data['sessionId']}` : message;
}

it.each([
  { who: 'a new player in the last group', player: leo, group: '-DemoGroup0000000002' },
  {
    who: 'a player with an unpaid entry in her own group',
    player: anastasia,
    group: '-DemoGroup0000000001',
  },
])('enters $who once the card has paid, but not twice', async ({ player, group }) => {
  const page = await checkout(player);
  const paid = await post(page, { number: '1'.repeat(16) });
  expect(await paid.text()).toContain('£12.00 paid');
  const entry = { AmountPayStatus: 'Paid', AmountPaid: '12.00', ActiveGroupKey: group };
  const place = `Tournament/${parentClub}/${juniorOpen}/Group/${group}/Member/${player}`;
  // An entry is stored twice, under the tournament's group and under the member. Both copies must
  // show the payment.
  const own = `Member/${parentClub}/${riverside}/${player}/Tournament/${juniorOpen}`;
  expect([place, own].map((copy) => platform.database.read(copy))).toMatchObject([entry, entry]);
  expect(await checkout(player)).toBe('Junior Open has already been paid.');
});

// Each `order` is spread into `checkout`, so values left out take its defaults. The order with
// 1.00 still shows a fee of 12.00, so only the amount is wrong. The one with 14.00 offers enough
// money and is refused for the shown price alone.
it.each([
  { what: 'a second payment', order: [mia], message: 'Junior Open has already been paid.' },
  {
    what: 'a full tournament',
    order: [leo, clubSingles],
    message: 'Club Singles Championship is full.',
  },
  {
    what: 'an amount that is too small',
    order: [leo, juniorOpen, '1.00'],
    message: 'The entry fee for Junior Open is 12.00.',
  },
  {
    what: 'an old price',
    order: [leo, juniorOpen, '14.00', '14.00'],
    message: 'The entry fee for Junior Open is 12.00.',
  },
  {
    what: 'an unknown tournament',
    order: [leo, 'none'],
    message: "We can't find this tournament.",
  },
  {
    what: 'a new entry in a cancelled tournament',
    order: [leo],
    change: { IsActive: false },
    message: 'Junior Open has been cancelled.',
  },
  {
    what: 'an unpaid entry in a cancelled tournament',
    order: [anastasia],
    change: { IsActive: false },
    message: 'Junior Open has been cancelled.',
  },
])('refuses $what', async ({ order, change = {}, message }) => {
  platform.database.merge(`Tournament/${parentClub}/${juniorOpen}`, change);
  expect(await checkout(...(order as [string]))).toBe(message);
});

it('takes no money for an entry that was withdrawn while the card page was open', async () => {
  const page = await checkout(anastasia);
  const place = `Tournament/${parentClub}/${juniorOpen}/Group/-DemoGroup0000000001/Member/${anastasia}`;
  // The withdrawal has to come after `checkout`, which notes that she had a place. Without that
  // note, she would be treated as a new player.
  platform.database.merge(place, { IsActive: false });
  const response = await post(page, { number: '1'.repeat(16) });
  expect(await response.text()).toContain('Junior Open is no longer booked.');
  expect(platform.database.read(place)).toMatchObject({ AmountPayStatus: 'Due' });
});
