/*
 * Checks what select fields do with a value that isn't among their options: they show their own
 * name and leave the value alone. The activity and sport fields share one value, and the month
 * field splits a text such as '2016-05' between two selects.
 */
import { Component, signal } from '@angular/core';
import { enter, findField, showPage, textOf } from '../../testing/screen.ts';
import { waitUntilStable } from '../../testing/wait-until-stable.ts';
import { FilterChip } from '../filter-chip/filter-chip.ts';
import { MonthField } from '../month-field/month-field.ts';
import { Select } from './select.ts';

const tennis = { value: 'tennis', label: 'Tennis' };
const football = { value: 'football', label: 'Football' };

@Component({
  imports: [FilterChip, MonthField, Select],
  template: `
    <club-select label="Activity" [options]="options()" [(value)]="value" />
    <club-filter-chip label="Sport" [options]="options()" [(value)]="value" />
    <club-month-field label="Birthday" [field]="birthday" />
  `,
})
class SelectsPage {
  readonly options = signal([tennis]);
  readonly value = signal('football');
  /**
   * February is an option but the year 1900 isn't, so one half matches and the other doesn't.
   */
  readonly birthday = { value: signal('1900-02'), error: signal(undefined) };
}

/**
 * Reads the text that the member sees, not the value behind it.
 */
const shown = (select: string) =>
  textOf((findField(select) as HTMLSelectElement).selectedOptions[0]);

it('shows its name while the value is not an option, and keeps the value', async () => {
  const page = await showPage(SelectsPage);
  const { options, value, birthday } = page.componentInstance;
  const selects = () => ['Activity', 'Sport', 'Year', 'Month'].map(shown);
  expect(selects()).toEqual(['Activity', 'Sport', 'Year', 'February']);

  options.set([tennis, football]);
  // The reverse case: 2016 is an option, month 13 isn't.
  birthday.value.set('2016-13');
  await waitUntilStable(page);
  expect(selects()).toEqual(['Football', 'Football', '2016', 'Month']);

  // Removing the selected option must not write anything back to `value`.
  options.set([tennis]);
  await waitUntilStable(page);
  expect(selects()).toEqual(['Activity', 'Sport', '2016', 'Month']);
  expect([value(), birthday.value()]).toEqual(['football', '2016-13']);
});

it('has no month of birth until both parts are options', async () => {
  const { birthday } = (await showPage(SelectsPage)).componentInstance;
  // The year is still 1900, which isn't an option, so the field's value becomes empty instead of
  // '1900-05'. The select itself keeps May, and choosing 2016 then completes the value.
  await enter('Month', 'May');
  expect([birthday.value(), shown('Month'), shown('Year')]).toEqual(['', 'May', 'Year']);
  await enter('Year', '2016');
  expect(birthday.value()).toBe('2016-05');
});
