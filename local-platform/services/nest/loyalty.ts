/*
 * Keeps loyalty points as a list of transactions per member and derives the balance from that list
 * on each request. No total is stored, so the balance, the history and the conversion to cash all
 * start from `historyOf`. Converting adds a transaction that uses up the points and then pays
 * their worth into the wallet.
 */
import { loyaltySetupPath } from '../../../src/club/loyalty/loyalty-setup.ts';
import { pointsValue } from '../../../src/club/loyalty/points-value.ts';
import type { LoyaltyTransaction } from '../../../src/services/web/nest/nest-loyalty.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { addToWallet } from '../wallet/wallet.ts';
import { badRequest, ok } from './responses.ts';

export function pointsPath(member: string): string {
  return `LocalPlatform/Loyalty/${member}`;
}

const loyaltyBalance: Endpoint = ({ pathParams: [member = ''] }, { database }) =>
  ok({ updatedBalance: pointsOf(database, member) });

/**
 * `historyOf` builds a new array, so reversing it in place doesn't touch the stored order.
 */
const transactions: Endpoint = ({ pathParams: [member = ''] }, { database }) =>
  ok(historyOf(database, member).reverse());

/** Converts all of a member's points into money in their wallet. */
const convertToCash: Endpoint = ({ body }, { database }) => {
  const { TotalPoints, PrimaryMemberKey, ParentClubKey, ClubKey } = fieldsOf(
    fieldsOf(body)['loyaltyDetails'],
  );
  const [member, points] = [textOf(PrimaryMemberKey), Number(TotalPoints)];
  const balance = pointsOf(database, member);
  // The client has to send the exact current balance, so a stale screen can't convert a different
  // amount. A balance of 0 is refused as well, and so is text that isn't a number, because NaN
  // equals nothing.
  if (!balance || points !== balance)
    return badRequest('Your points have changed. Please try again.');
  const setup = fieldsOf(
    database.read(
      loyaltySetupPath({ parentClubKey: textOf(ParentClubKey), clubKey: textOf(ClubKey) }),
    ),
  );
  const worth = pointsValue(points, setup);
  // This return comes before both writes, so the points stay as they were at a venue that gives
  // them no value.
  if (worth === undefined) return badRequest("You can't convert points at your venue.");
  // Type 1 is subtracted in `pointsOf`. As the amount equals the whole balance, the new balance is
  // 0.
  database.push(pointsPath(member), {
    UpdatedAt: new Date().toISOString(),
    TransactionType: 1,
    typeCode: 110,
    for_whom_member_name: '',
    actualAmount: points,
  } satisfies LoyaltyTransaction);
  addToWallet(database, member, worth, 'Loyalty points');
  return ok(true);
};

function historyOf(database: RecordTree, member: string): LoyaltyTransaction[] {
  return Object.values(database.read<Record<string, LoyaltyTransaction>>(pointsPath(member)) ?? {});
}

function pointsOf(database: RecordTree, member: string): number {
  // Type 2 adds points and any other type subtracts them: 50 and 30 of type 2, then 80 of type 1,
  // give 0.
  return historyOf(database, member).reduce(
    (points, { TransactionType, actualAmount }) =>
      TransactionType === 2 ? points + actualAmount : points - actualAmount,
    0,
  );
}

export const loyalty: Endpoints = {
  'GET /loyalty/*': loyaltyBalance,
  'GET /loyalty/transactions/*': transactions,
  'POST /loyalty/convertpointtocash': convertToCash,
};
