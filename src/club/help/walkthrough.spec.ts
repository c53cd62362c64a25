/*
 * Checks which slides of the walkthrough a club shows, in which order, and what their exit buttons
 * say. The slides come from a database in memory, which takes the place of the real one through
 * `DATABASE`.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { DATABASE } from '../../services/cloud/database.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { exitButtonTexts, Walkthrough } from './walkthrough.ts';

it('returns the visible slides in order', async () => {
  // 2 has to come before 10, which a comparison as text would reverse. The slides b and e are
  // equal and keep their order. Without `IsShow`, d stays hidden, though its 0 would put it first.
  const slides = {
    a: { Sequence: 10, IsShow: true },
    b: { Sequence: 2, IsShow: true },
    c: { Sequence: 1, IsShow: false },
    d: { Sequence: 0 },
    e: { Sequence: 2, IsShow: true },
  };
  const database = new MemoryDatabase({ HelpConfig: { Member: { pc: slides } } });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  const shown = await firstValueFrom(TestBed.inject(Walkthrough).slides('pc'));
  expect(shown.map(({ $key }) => $key)).toEqual(['b', 'e', 'a']);
});

// One text on any slide is enough to keep "Continue" off the last one.
it.each([
  { texts: ['Skip', '', 'Start'], exits: ['Skip', undefined, 'Start'] },
  { texts: ['Skip', undefined], exits: ['Skip', undefined] },
  { texts: ['', undefined], exits: [undefined, 'Continue'] },
])('shows the exit buttons $exits if the slides have the texts $texts', ({ texts, exits }) => {
  const slides = texts.map((ButtonText) => ({ IsShow: true, Sequence: 1, ButtonText }));
  expect(exitButtonTexts(slides as never)).toEqual(exits);
});
