/*
 * Takes the amendment page through one long scenario, from a typed amount to the stored record,
 * with an in-memory database and a mocked request. The steps build on each other: a missing
 * reason, then an unchanged amount, then a valid change that is tapped twice. Reordering them
 * would change what the form holds at each check.
 */
import { TestBed } from '@angular/core/testing';
import type { BookedPlace } from '../../../club/place/booked-place.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { AmendSessionAmount } from './amend-session-amount.ts';

/**
 * AmountDue and SessionFee differ on purpose in effect: the field must start with 8.00, the amount
 * due, and not with 10.
 */
const place = {
  $key: 'session',
  MemberKey: 'mia',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  CoachKey: 'ben',
  ActivityKey: 'tennis',
  SessionType: 'Group',
  SessionName: 'Junior Tennis',
  SessionFee: 10,
  AmountDue: '8.00',
} as BookedPlace;

it('rounds and checks the amount, then saves it once for two taps', async () => {
  mockRequests({ 'POST umbraco/surface/CorvantisSurface/AmendSessionAmount/': 'Success' });
  const database = new MemoryDatabase();
  database.records.write('Member/pc/riverside/mia/Session/session', { IsActive: true });
  const resets: unknown[] = [];
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: { reset: async () => void resets.push('reset') } },
    ],
  });
  await signInSam();
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  const page = await showPage(AmendSessionAmount, { SelectedSession: place });

  const element = page.nativeElement as HTMLElement;
  const amount = element.querySelector('input')!;
  const save = element.querySelector<HTMLButtonElement>('.footer .button:last-child')!;
  expect(amount.value).toBe('8.00');
  // Rounds to 10.00 even though the save is refused for lack of a reason.
  await enter('input', '10.004');
  save.click();
  await waitUntilStable(page);
  expect([amount.value, toasts()]).toEqual(['10.00', ['Please select a reason.']]);
  await enter('select', '104');
  save.click();
  await waitUntilStable(page);
  // The field still holds 10.00, which equals the SessionFee of 10.
  expect(toasts().at(-1)).toBe('You are trying to update same amount.');
  expect(confirm).not.toHaveBeenCalled();

  await enter('input', '6.5');
  // Both taps happen before anything is awaited, so the second one arrives while the first is
  // still being handled. One confirmation and one reset prove that it was ignored.
  save.click();
  save.click();
  await vi.waitFor(() => expect(resets).toHaveLength(1));
  expect(confirm).toHaveBeenCalledOnce();
  expect(database.records.read('Member/pc/riverside/mia/Session/session')).toMatchObject({
    AmountDue: '6.50',
    SessionFee: '6.50',
  });
});
