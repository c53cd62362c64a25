import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf } from '../fields.ts';
import { done } from './answer.ts';

const loyaltyBalance: Endpoint = ({ path }, { database }) => {
  const balances = fieldsOf(database.read('LocalPlatform/LoyaltyBalance'));
  return done({ updatedBalance: balances[path.split('/').pop()!] ?? 0 });
};

export const loyalty: Endpoints = { 'GET /loyalty/*': loyaltyBalance };
