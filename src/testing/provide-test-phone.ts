import type { Provider } from '@angular/core';
import { DATABASE, type Database } from '../services/cloud/database.ts';
import { Navigation } from '../services/navigation/navigation.ts';

/**
 * What a page finds on the phone: the records, and a navigation that opens nothing and has no tabs.
 * The pages that it was asked to open go to the list with their parameters, "back" for a way back,
 * and "reset" for a fresh start.
 */
export function provideTestPhone(database: Database, opened: unknown[][] = []): Provider[] {
  const stack = {
    push: async (...page: unknown[]) => opened.push(page) > 0,
    pop: async (...pages: number[]) => opened.push(['back', ...pages]) > 0,
    reset: async () => void opened.push(['reset']),
    selectTab: () => false,
  };
  return [
    { provide: DATABASE, useValue: database },
    { provide: Navigation, useValue: { ...stack, main: stack } },
  ];
}
