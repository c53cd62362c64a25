import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { type Amount, decimal, moneyText } from '../money/money.ts';

/** How a venue rewards its members, as its administrators have set it up. */
export interface LoyaltySetup {
  LoyaltyPointName: string;
  /** 0 the points, 1 their value in money, 2 both. */
  DisplayPointsonLoyaltyCard?: number | string;
  /** 1 at the top of the home screen, 2 at its foot; anything else, not at all. */
  ShowMemberDashboard?: number | string;
  /** How many points are worth one unit of the currency. */
  PointConversionFactor?: number | string;
}

@Injectable({ providedIn: 'root' })
export class LoyaltySetups {
  private readonly firebase = inject(FirebaseService);

  live({ parentClubKey, clubKey }: PersonKeys): Observable<LoyaltySetup | null> {
    return this.firebase.live(`StandardCode/Wallet/LoyaltyPoint/${parentClubKey}/${clubKey}`);
  }
}

/** What the card shows as its figure, and what in small beside the member's name. */
export interface LoyaltyFigures {
  readonly large?: 'points' | 'money';
  readonly small?: 'money';
}

export function loyaltyFigures(setup: LoyaltySetup): LoyaltyFigures {
  switch (`${setup.DisplayPointsonLoyaltyCard}`) {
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

/** What the points are worth, "2.50"; no value where the club has not said. */
export function pointsValue(points: Amount, setup: LoyaltySetup): string | undefined {
  const factor = decimal(setup.PointConversionFactor);
  return factor?.gt(0) ? moneyText(decimal(points)?.div(factor)) : undefined;
}
