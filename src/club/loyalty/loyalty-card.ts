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

  /** That of the member's venue; none for who belongs to no venue. */
  setup(person: PersonKeys): Observable<LoyaltySetup | null> {
    return person.clubKey ? this.firebase.live(loyaltySetupPath(person)) : of(null);
  }

  /**
   * How many points the member has: 0 where the platform could not be asked, no value where it does
   * not know.
   */
  async points(person: PersonKeys): Promise<number | undefined> {
    try {
      return await this.held(person);
    } catch (failure) {
      console.error('The loyalty points are not known', failure);
      return 0;
    }
  }

  /** What has changed the points; no value where the platform does not know. */
  async history({ memberKey }: PersonKeys): Promise<readonly LoyaltyTransaction[] | undefined> {
    return (await this.nest.transactions(memberKey)).data ?? undefined;
  }

  /**
   * Turns all points into money in the wallet. Another phone can have done so meanwhile, or a try
   * before this one whose answer was lost: then they have changed.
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
      if (((await this.held(person)) ?? points) !== points) return 'changed';
      const { status } = await this.nest.convertToCash(request);
      return Number(status) === 200 ? 'converted' : 'failed';
    } catch (failure) {
      console.error('The points were not converted', failure);
      return 'failed';
    }
  }

  private async held({ memberKey }: PersonKeys): Promise<number | undefined> {
    const { data } = await this.nest.balance(memberKey);
    return data ? Number(data.updatedBalance) || 0 : undefined;
  }
}

export function cardPosition({ ShowMemberDashboard }: LoyaltySetup): 'top' | 'foot' | undefined {
  return ({ 1: 'top', 2: 'foot' } as const)[Number(ShowMemberDashboard) as 1 | 2];
}

/** What stands on the card in large, and what beside the member's name. */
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

/** Where the club gives the card no colour, it has that of its surroundings. */
export function cardColour(
  { LoyaltyCardTheme, Theme }: ParentClub = {},
  otherwise = '#000000',
): string {
  const themed = LoyaltyCardTheme ? Theme?.LoyaltyCardTheme?.['bg-color'] : undefined;
  return themed || otherwise;
}
