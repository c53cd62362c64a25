import { Component, computed, input, model } from '@angular/core';
import { Icon } from '../icon/icon.ts';
import type { SelectOption } from '../select/select.ts';

/** A filter for a list, in a row with the class `chips`. The first option is the default. */
@Component({
  selector: 'club-filter-chip',
  imports: [Icon],
  template: `
    <label class="chip" [class.chosen]="isChosen()">
      <span aria-hidden="true">{{ shown() }}</span>
      <club-icon name="forward" />
      <select #choice [attr.aria-label]="label()" (change)="value.set(choice.value)">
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
  /** For screen readers. */
  readonly label = input.required<string>();
  readonly options = input.required<readonly SelectOption[]>();
  /** Replaces the text of the first option on the chip, for example if that is only "All". */
  readonly defaultLabel = input<string>();

  protected readonly isChosen = computed(() => this.value() !== this.options()[0]?.value);
  protected readonly shown = computed(
    () =>
      (!this.isChosen() && this.defaultLabel()) ||
      this.options().find(({ value }) => value === this.value())?.label,
  );
}
