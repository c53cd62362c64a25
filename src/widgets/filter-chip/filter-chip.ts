import { ChangeDetectionStrategy, Component, computed, input, model } from '@angular/core';
import { Icon } from '../icon/icon.ts';
import type { SelectOption } from '../select/select.ts';

/** A filter of a list, one in a row of `chips`. The first option is the usual one. */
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

    club-icon {
      width: 14px;
      margin-inline: 1px -6px;
      vertical-align: -2px;
      rotate: 90deg;
      opacity: 0.7;
    }

    /* Over the chip, so that a tap anywhere on it offers the options. */
    select {
      position: absolute;
      inset: -5px 0;
      z-index: 1;
      width: 100%;
      opacity: 0;
      font-size: 1rem; /* on an iPhone a smaller text makes the page zoom in */
      cursor: pointer;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FilterChip {
  readonly value = model('');
  /** Names the filter to screen readers. */
  readonly label = input.required<string>();
  readonly options = input.required<readonly SelectOption[]>();
  /** Stands on the chip for a first option whose own text says too little. */
  readonly usual = input<string>();

  protected readonly isChosen = computed(() => this.value() !== this.options()[0]?.value);
  protected readonly shown = computed(
    () =>
      (!this.isChosen() && this.usual()) ||
      this.options().find(({ value }) => value === this.value())?.label,
  );
}
