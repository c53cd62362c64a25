import { demoKeys } from './keys.ts';
import type { DemoRecords } from './records.ts';

/** The club's year runs from April to March. */
export function financialYears(today: Date): DemoRecords {
  const StartYear = today.getMonth() < 3 ? today.getFullYear() - 1 : today.getFullYear();
  return {
    [`FinancialYear/Type2/${demoKeys.parentClub}/${demoKeys.financialYear}`]: {
      StartMonth: 'Apr',
      EndMonth: 'Mar',
      StartYear,
      EndYear: StartYear + 1,
    },
  };
}
