/*
 * Checks when a field follows its record and when it keeps the typed text.
 */
import { signal } from '@angular/core';
import { untilEdited } from './until-edited.ts';

it.each([
  { when: 'nothing was typed', record: ['Sam', 'S.'], shown: 'S.' },
  { when: 'the record changes', typed: 'Samuel', record: ['S.'], shown: 'Samuel' },
  { when: 'a write is refused', typed: 'Samuel', record: ['Samuel', 'Sam'], shown: 'Samuel' },
])('a field shows "$shown" when $when', ({ typed, record, shown }) => {
  const name = signal('Sam');
  const field = untilEdited(name);
  expect(field()).toBe('Sam');
  if (typed) field.set(typed);
  for (const value of record) {
    name.set(value);
    // The field computes only when read. Without this, it would never see "Samuel" before the
    // record returns to "Sam".
    field();
  }
  expect(field()).toBe(shown);
});
