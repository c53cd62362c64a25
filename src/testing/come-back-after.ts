import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { waitUntilStable } from './wait-until-stable.ts';

/** Simulates a member who leaves the app with a page open, and returns after some days. */
export async function comeBackAfter(days: number): Promise<void> {
  const date = new Date();
  date.setDate(date.getDate() + days);
  vi.setSystemTime(date);
  document.dispatchEvent(new Event('visibilitychange'));
  await waitUntilStable(TestBed.inject(ApplicationRef));
}
