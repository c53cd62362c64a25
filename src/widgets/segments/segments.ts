/*
 * Draws a row of buttons and keeps the name of the chosen one in `shown`, which the page can bind
 * both ways. It doesn't display the parts themselves: the page does that, based on the bound
 * value.
 */
import { Component, input, model, output } from '@angular/core';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';

interface Segment<Name> {
  /**
   * Identifies the segment in the loop and in the comparison with `shown`, so it must be unique in
   * the list.
   */
  readonly name: Name;
  readonly label: string;
  readonly icon?: IconName;
}

/**
 * Switches between two or three parts of a page:
 * `<club-segments label="Payments" [of]="parts" [(shown)]="part" />`.
 */
@Component({
  selector: 'club-segments',
  imports: [Icon],
  template: `
    @for (segment of of(); track segment.name) {
      <button
        type="button"
        class="chip"
        [attr.aria-pressed]="segment.name === shown()"
        (click)="show(segment.name)"
      >
        @if (segment.icon; as icon) {
          <club-icon [name]="icon" />
        }
        {{ segment.label }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 10px;
      margin-bottom: var(--gap);
    }

    .chip {
      flex: 1 0 0;
      min-height: 44px;
      padding: 4px 10px;
      line-height: 1.2;
      white-space: normal;
      text-wrap: balance;
      overflow-wrap: break-word;
    }

    club-icon {
      width: 18px;
      vertical-align: -4px;
    }
  `,
  host: { role: 'group', '[attr.aria-label]': 'label()' },
})
export class Segments<Name extends string> {
  readonly of = input.required<readonly Segment<Name>[]>();
  readonly shown = model.required<Name>();
  /** For screen readers. */
  readonly label = input.required<string>();
  /** Emits at every tap, even on the current part. Some pages refresh then. */
  readonly tapped = output<Name>();

  protected show(part: Name): void {
    // Set before `tapped` emits, so a handler that reads the bound value already finds the new
    // part. Setting the same part again changes nothing, and then only `tapped` tells the page
    // about the tap.
    this.shown.set(part);
    this.tapped.emit(part);
  }
}
