import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { waitUntilStable } from './wait-until-stable.ts';

/** The member leaves the app with a page open, and comes back to it so many days later. */
export async function comeBackAfter(days: number): Promise<void> {
  const then = new Date();
  then.setDate(then.getDate() + days);
  vi.setSystemTime(then);
  document.dispatchEvent(new Event('visibilitychange'));
  await waitUntilStable(TestBed.inject(ApplicationRef));
}
