import type { Provider } from '@angular/core';
import { DATABASE, type Database } from '../services/cloud/database.ts';
import { Navigation } from '../services/navigation/navigation.ts';

/**
 * Provides the database and a mock of `Navigation` without tabs. Instead of opening a page, the
 * mock adds its name and parameters to `opened`. It adds "back" for `pop` and "reset" for `reset`.
 */
export function provideTestPhone(database: Database, opened: unknown[][] = []): Provider[] {
  const push = async (...page: unknown[]) => opened.push(page) > 0;
  const stack = {
    push,
    pushOverTabs: push,
    openTab: push,
    pop: async (...pages: number[]) => opened.push(['back', ...pages]) > 0,
    reset: async () => void opened.push(['reset']),
  };
  return [
    { provide: DATABASE, useValue: database },
    { provide: Navigation, useValue: { ...stack, main: stack } },
  ];
}
