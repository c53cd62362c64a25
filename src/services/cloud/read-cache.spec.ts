/*
 * Checks the order in which cached and new results reach a reader. Each `start` stands for a start
 * of the app with a new source, while the phone's storage keeps what the earlier start has stored.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ReadCache } from './read-cache.ts';

let club: Subject<string[]>;
let shown: unknown[];

const nextTask = () => new Promise((resolve) => setTimeout(resolve));
/** Starts the app again, which reads the menu. */
const start = () => {
  club = new Subject();
  shown = [];
  // Keeps results that arrive late from an earlier start out of the list of the next one.
  const results = shown;
  club.pipe(TestBed.inject(ReadCache).cachedFirst('Menu')).subscribe({
    next: (result) => results.push(result),
    error: (error) => results.push(error),
  });
};

beforeEach(() => {
  localStorage.clear();
  start();
  // Fills the cache for the second start in each test.
  club.next(['Home', 'Courts']);
});

it('starts with the cached result, and then emits only changes', async () => {
  start();
  // The phone's storage responds asynchronously, so the cached result isn't there right after
  // `start`.
  await nextTask();
  expect(shown).toEqual([['Home', 'Courts']]);
  club.next(['Home', 'Courts']);
  club.next(['Home']);
  expect(shown).toEqual([['Home', 'Courts'], ['Home']]);
});

it.each<{ event: string; emit: () => void; emitted: unknown }>([
  { event: 'a new result arrives', emit: () => club.next(['Home']), emitted: ['Home'] },
  { event: 'the read fails', emit: () => club.error('refused'), emitted: 'refused' },
])('skips the cached result if $event before it', async ({ emit, emitted }) => {
  start();
  // Runs in the same task as `start`, before the cached result can arrive.
  emit();
  await nextTask();
  expect(shown).toEqual([emitted]);
});
