import { Component, computed, input, signal } from '@angular/core';
import { Markup } from '../markup/markup.ts';

/** More characters than this don't fit into two lines. */
const TWO_LINES = 120;

/**
 * Shows the first two lines of a long HTML text, and the rest after a tap. Short texts always show
 * completely, even if they have more lines.
 */
@Component({
  selector: 'club-read-more',
  imports: [Markup],
  template: `
    <div [class.short]="isLong() && !isWhole()" [clubMarkup]="text()"></div>
    @if (isLong()) {
      <button
        type="button"
        class="link"
        [attr.aria-expanded]="isWhole()"
        (click)="isWhole.set(!isWhole())"
      >
        {{ isWhole() ? 'Read Less...' : 'Read More...' }}
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .short {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }

    .link {
      margin: -6px -8px;
    }
  `,
})
export class ReadMore {
  readonly text = input.required<string>();

  protected readonly isWhole = signal(false);
  protected readonly isLong = computed(
    () => this.text().replace(/<[^>]*>/g, '').length > TWO_LINES,
  );
}
