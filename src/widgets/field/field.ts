import { Component, computed, input, model, signal } from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';

/** What the member enters. It decides which keyboard the phone shows. */
type FieldKind = 'text' | 'email' | 'phone' | 'password' | 'search' | 'amount' | 'digits';

/** Inputs with the type "email" remove spaces, but the checks for addresses need to see them. */
const inputTypes = {
  text: 'text',
  email: 'text',
  phone: 'tel',
  password: 'password',
  search: 'search',
  amount: 'number',
  digits: 'text',
} as const;

const keyboards: Partial<Record<FieldKind, string>> = {
  email: 'email',
  amount: 'decimal',
  digits: 'numeric',
};

/**
 * A text field: `<club-field label="Search" kind="search" [(value)]="search" />`. In a form, use
 * `[field]` in place of `[(value)]`.
 */
@Component({
  selector: 'club-field',
  imports: [Icon],
  templateUrl: './field.html',
  styles: ':host { display: block; }',
})
export class Field {
  readonly value = model('');
  readonly field = input<FormField>();
  readonly label = input.required<string>();
  /** Shown in the empty field. The default is the label. */
  readonly placeholder = input<string>();
  readonly kind = input<FieldKind>('text');
  readonly icon = input<IconName>();
  /** The HTML attribute, such as "username" or "tel". */
  readonly autocomplete = input('on');
  /** Changes the text after each key, for example to add a slash. */
  readonly format = input<(typed: string) => string>();

  protected readonly valueSignal = computed(() => this.field()?.value ?? this.value);
  protected readonly error = computed(() => this.field()?.error());
  protected readonly isPasswordVisible = signal(false);
  protected readonly keyboard = computed(() => keyboards[this.kind()]);
  /** Turns off corrections, and spell checkers that would send a visible password to a server. */
  protected readonly isExact = computed(() => ['email', 'password'].includes(this.kind()));
  protected readonly type = computed(() =>
    this.isPasswordVisible() ? 'text' : inputTypes[this.kind()],
  );

  protected onInput(element: HTMLInputElement): void {
    const typed = element.value;
    const text = this.format()?.(typed) ?? typed;
    // If `format` has removed the last key, the signal doesn't change, so the binding wouldn't
    // update the input. Only write if needed, because that moves the cursor.
    if (text !== typed) element.value = text;
    this.valueSignal().set(text);
  }
}
