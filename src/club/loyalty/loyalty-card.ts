import { inject, Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type LoyaltyTransaction, NestLoyalty } from '../../services/web/nest/nest-loyalty.ts';
import type { PersonKeys } from '../member/person-record.ts';
import type { ParentClub } from '../parent-club/parent-club.ts';
import { type LoyaltySetup, loyaltySetupPath } from './loyalty-setup.ts';
import { conversionToCash } from './points-to-cash.ts';

@Injectable({ providedIn: 'root' })
export class LoyaltyCards {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestLoyalty);

  /** The settings of the member's venue. Null for a member without a venue. */
  setup(person: PersonKeys): Observable<LoyaltySetup | null> {
    return person.clubKey ? this.firebase.live(loyaltySetupPath(person)) : of(null);
  }

  /** Undefined if the platform returns no balance. */
  async points({ memberKey }: PersonKeys): Promise<number | undefined> {
    const { data } = await this.nest.balance(memberKey);
    return data ? Number(data.updatedBalance) || 0 : undefined;
  }

  /** Undefined if the platform returns no history. */
  async history({ memberKey }: PersonKeys): Promise<readonly LoyaltyTransaction[] | undefined> {
    return (await this.nest.transactions(memberKey)).data ?? undefined;
  }

  /**
   * Converts all points into money in the wallet. Returns 'changed' if the number of points has
   * changed. Another phone may have converted them, or an earlier try whose response was lost.
   */
  async convertToCash(
    points: number,
    setup: Partial<LoyaltySetup>,
    person: PersonKeys,
    currency: string,
  ): Promise<'converted' | 'changed' | 'failed'> {
    const request = conversionToCash(points, setup, person, currency);
    if (!request) return 'failed';
    try {
      if (((await this.points(person)) ?? points) !== points) return 'changed';
      const { status } = await this.nest.convertToCash(request);
      return Number(status) === 200 ? 'converted' : 'failed';
    } catch (failure) {
      console.error("Couldn't convert the loyalty points", failure);
      return 'failed';
    }
  }
}

export function cardPosition({ ShowMemberDashboard }: LoyaltySetup): 'top' | 'foot' | undefined {
  return ({ 1: 'top', 2: 'foot' } as const)[Number(ShowMemberDashboard) as 1 | 2];
}

/** What the card shows: `large` is its main figure, `small` is beside the member's name. */
export function cardFigures({ DisplayPointsonLoyaltyCard }: Partial<LoyaltySetup>): {
  readonly large?: 'points' | 'money';
  readonly small?: 'money';
} {
  switch (`${DisplayPointsonLoyaltyCard}`) {
    case '0':
      return { large: 'points' };
    case '1':
      return { large: 'money' };
    case '2':
      return { large: 'points', small: 'money' };
    default:
      return {};
  }
}

/** Returns the fallback if the club's theme has no colour for the card. */
export function cardColour(
  { LoyaltyCardTheme, Theme }: ParentClub = {},
  fallback = '#000000',
): string {
  const themed = LoyaltyCardTheme ? Theme?.LoyaltyCardTheme?.['bg-color'] : undefined;
  return themed || fallback;
}
