/*
 * Creates the kids' app setup for the club and the logins of three children, each under a path
 * made from its own key. One login carries a subscription and the other two show what a login
 * looks like without one.
 */
import type { KidsAppLogin, KidsAppSetup } from '../../src/services/web/nest/nest-qvkids.ts';
import { kidsAppSetupPath, kidsLoginPath } from '../services/kids-app/logins.ts';
import { newSubscription } from '../services/kids-app/subscriptions.ts';
import { daysFrom } from './days.ts';
import { demoKeys } from './keys.ts';
import type { DemoRecords } from './records.ts';

const offer = {
  SetupOptions: 3,
  MonthlyFeeAmount: 3.99,
  YearlyFeeAmount: 39,
  TrialInDays: 14,
} satisfies KidsAppSetup;

/** Mia has a subscription to the kids' app. Anastasia and Kofi have only a login. */
export function kidsLogins(today: Date): DemoRecords {
  // The subscription repeats the monthly fee of 3.99 and the 14 trial days from the offer, so a
  // change there needs one here too. Its date is 40 days back, well beyond the length of the
  // trial. Kofi's login also leaves out the second activity.
  return {
    [kidsAppSetupPath(demoKeys.parentClub)]: offer,
    [kidsLoginPath(demoKeys.mia)]: {
      Id: 'login-mia',
      UserId: '48213',
      PrimaryActivityKey: demoKeys.tennis,
      SecondaryActivityKey: demoKeys.badminton,
      SubscriptionStatus: { ...newSubscription(1, 3.99, 14, daysFrom(today, -40)) },
    } satisfies KidsAppLogin,
    [kidsLoginPath(demoKeys.anastasia)]: {
      Id: 'login-anastasia',
      UserId: 'aHslreyt',
      PrimaryActivityKey: demoKeys.tennis,
      SecondaryActivityKey: demoKeys.football,
    } satisfies KidsAppLogin,
    [kidsLoginPath(demoKeys.kofi)]: {
      Id: 'login-kofi',
      UserId: '31907',
      PrimaryActivityKey: demoKeys.tennis,
    } satisfies KidsAppLogin,
  };
}
