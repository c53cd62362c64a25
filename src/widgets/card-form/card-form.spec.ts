/*
 * Types into a rendered card form and checks both what the inputs show and what the form's signals
 * hold. The form fields are built by hand from `emptyCard`, so no real form is needed.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { emptyCard } from '../../club/payment/card/card-details.ts';
import type { FormFields } from '../../services/forms/form.ts';
import { CardForm } from './card-form.ts';

it('formats the card number and expiry date while the member types', async () => {
  // Each field gets only a value and an error signal, hence the cast.
  const fields = Object.fromEntries(
    Object.entries(emptyCard).map(([field, text]) => [
      field,
      { value: signal(text), error: signal(undefined) },
    ]),
  ) as unknown as FormFields<typeof emptyCard>;
  const form = TestBed.createComponent(CardForm);
  form.componentRef.setInput('fields', fields);
  await form.whenStable();
  const type = async (label: string, keys: string) => {
    const field = (form.nativeElement as HTMLElement).querySelector<HTMLInputElement>(
      `[aria-label="${label}"]`,
    )!;
    // Waits after each key so that the formatted text is back in the input before the next key is
    // appended to it.
    for (const key of keys) {
      field.value += key;
      field.dispatchEvent(new Event('input'));
      await form.whenStable();
    }
    return field.value;
  };
  await type('Account holder name', 'Sam Hartley');
  expect(await type('Card number', '42424242424242429')).toBe('4242424242424242');
  // `format` removes the last key, so the field must not show it either.
  expect(await type('MM/YYYY', '1220279')).toBe('12/2027');
  await type('CVV', '123');
  // The order is that of the keys in `emptyCard`. "GBP" was never typed: it is the initial value
  // of a field that the component doesn't show.
  expect(Object.values(fields).map(({ value }) => value())).toEqual([
    'Sam Hartley',
    '4242424242424242',
    '12/2027',
    '123',
    'GBP',
  ]);
});
