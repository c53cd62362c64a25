import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ReadCache } from './read-cache.ts';

let club: Subject<string[]>;
let shown: unknown[];

const turn = () => new Promise((resolve) => setTimeout(resolve));
/** Starts the app anew, which reads the menu. */
const start = () => {
  club = new Subject();
  shown = [];
  const told = shown;
  club.pipe(TestBed.inject(ReadCache).cachedFirst('Menu')).subscribe({
    next: (answer) => told.push(answer),
    error: (error) => told.push(error),
  });
};

beforeEach(() => {
  localStorage.clear();
  start();
  club.next(['Home', 'Courts']);
});

it('begins with what the club answered last, and tells only what has changed since', async () => {
  start();
  await turn();
  expect(shown).toEqual([['Home', 'Courts']]);
  club.next(['Home', 'Courts']);
  club.next(['Home']);
  expect(shown).toEqual([['Home', 'Courts'], ['Home']]);
});

it.each<{ comes: string; answer: () => void; told: unknown }>([
  { comes: 'a new answer', answer: () => club.next(['Home']), told: ['Home'] },
  { comes: 'a refusal', answer: () => club.error('refused'), told: 'refused' },
])('leaves out the last answer when $comes before it', async ({ answer, told }) => {
  start();
  answer();
  await turn();
  expect(shown).toEqual([told]);
});
