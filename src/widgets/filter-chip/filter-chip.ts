import { Component, computed, input, model } from '@angular/core';
import { Icon } from '../icon/icon.ts';
import type { SelectOption } from '../select/select.ts';

/** A filter for a list, in a row with the class `chips`. The first option is the default. */
@Component({
  selector: 'club-filter-chip',
  imports: [Icon],
  template: `
    <label class="chip" [class.chosen]="isFiltering()">
      <span aria-hidden="true">{{ shown() }}</span>
      <club-icon name="forward" />
      <select #choice [attr.aria-label]="label()" (change)="value.set(choice.value)">
        @if (!option()) {
          <option value="" disabled hidden [selected]="true">{{ label() }}</option>
        }
        @for (option of options(); track option.value) {
          <option [value]="option.value" [selected]="option.value === value()">
            {{ option.label }}
          </option>
        }
      </select>
    </label>
  `,
  styles: `
    :host {
      display: contents;
    }

    span {
      display: inline-block;
      max-width: clamp(5.5rem, 30vw, 14rem); /* leaves room for the other filters */
      overflow: hidden;
      text-overflow: ellipsis;
      vertical-align: top;
    }

    :host(:only-child) span {
      max-width: min(14rem, 60vw);
    }

    club-icon {
      width: 14px;
      margin-inline: 1px -6px;
      vertical-align: -2px;
      rotate: 90deg;
      opacity: 0.7;
    }

    /* Covers the chip, so that a tap anywhere on it opens the options. */
    select {
      position: absolute;
      inset: -5px 0;
      z-index: 1;
      width: 100%;
      opacity: 0;
      font-size: 1rem; /* iPhones zoom into the page if the text is smaller */
      cursor: pointer;
    }
  `,
})
export class FilterChip {
  readonly value = model('');
  /** For screen readers. Also shown if the value isn't an option. */
  readonly label = input.required<string>();
  readonly options = input.required<readonly SelectOption[]>();
  /** Replaces the text of the first option on the chip, for example if that is only "All". */
  readonly defaultLabel = input<string>();

  /** Undefined if the value isn't an option. The chip shows its label then. */
  protected readonly option = computed(() =>
    this.options().find(({ value }) => value === this.value()),
  );
  protected readonly isFiltering = computed(() => this.option() !== this.options()[0]);
  protected readonly shown = computed(
    () => (!this.isFiltering() && this.defaultLabel()) || (this.option()?.label ?? this.label()),
  );
}
