import { ChangeDetectionStrategy, Component, computed, input, model, signal } from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';

/** What a field asks for; it chooses the phone's keyboard. */
type FieldKind = 'text' | 'email' | 'phone' | 'password' | 'search' | 'amount' | 'digits';

/** An input of the type "email" would cut off blanks, which the rules for addresses must see. */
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
 * One line for the member to fill in, in a form with the form's `[field]`:
 * `<club-field label="Search" kind="search" [(value)]="search" />`.
 */
@Component({
  selector: 'club-field',
  imports: [Icon],
  templateUrl: './field.html',
  styles: ':host { display: block; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Field {
  readonly value = model('');
  /** A form's field, in place of `value`. */
  readonly field = input<FormField>();
  /** Names it. */
  readonly label = input.required<string>();
  /** Stands in the empty field, where that isn't the label. */
  readonly placeholder = input<string>();
  readonly kind = input<FieldKind>('text');
  readonly icon = input<IconName>();
  /** What the browser may fill in by itself, such as "username" or "tel". */
  readonly autocomplete = input('on');
  /** Puts in order what has been typed, with each key. */
  readonly format = input<(typed: string) => string>();

  protected readonly held = computed(() => this.field()?.value ?? this.value);
  protected readonly error = computed(() => this.field()?.error());
  protected readonly inClear = signal(false);
  protected readonly keyboard = computed(() => keyboards[this.kind()]);
  /** The phone changes none of it, and sends no password that shows to a spelling service. */
  protected readonly isExact = computed(() => ['email', 'password'].includes(this.kind()));
  protected readonly type = computed(() => (this.inClear() ? 'text' : inputTypes[this.kind()]));

  protected take(line: HTMLInputElement): void {
    const typed = line.value;
    const text = this.format()?.(typed) ?? typed;
    // The binding sees no change when a key has come to nothing. Any writing moves the cursor.
    if (text !== typed) line.value = text;
    this.held().set(text);
  }
}
