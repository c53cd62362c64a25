/*
 * Clips a text to two lines with CSS and toggles the clipping when the member taps it. The whole
 * text is in the page in both states, and only the class `whole` changes. The button's `::after`
 * extends the tap area 8px above and below the host.
 */
import { Component, input, signal } from '@angular/core';

/** Shows the first two lines of a text, and the rest after a tap. */
@Component({
  selector: 'club-clipped-text',
  template: `
    <button
      type="button"
      class="unstyled"
      [class.whole]="isWhole()"
      [attr.aria-expanded]="isWhole()"
      (click)="isWhole.set(!isWhole())"
    >
      <span>{{ text() }}</span>
    </button>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    button {
      display: block;
      width: 100%;
    }

    /* Safari doesn't clip the text of the button itself. */
    span {
      display: -webkit-box;
      overflow: hidden;
      white-space: pre-line;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }

    /* Makes a single line easier to tap. */
    button::after {
      content: '';
      position: absolute;
      inset: -8px 0;
    }

    .whole span {
      -webkit-line-clamp: none;
    }
  `,
})
export class ClippedText {
  readonly text = input.required<string>();

  /**
   * Starts clipped, and every tap flips it.
   */
  protected readonly isWhole = signal(false);
}
