/*
 * Draws a round button with a home icon inside the club's picture element. It has no click handler
 * of its own: the native click bubbles up to the host element, where a parent can listen for it.
 * The safe-area insets are added to its offsets, so that it keeps clear of rounded corners and
 * system bars.
 */
import { Component, input } from '@angular/core';
import { Icon } from '../../../widgets/icon/icon.ts';
import { Picture } from '../../../widgets/picture/picture.ts';

/** Opens the club's main tab. Floats above the bottom of the other tabs. */
@Component({
  selector: 'club-home-button',
  imports: [Icon, Picture],
  template: `
    <button type="button" aria-label="Home">
      <club-picture [of]="picture()"><club-icon name="home" /></club-picture>
    </button>
  `,
  styles: `
    button {
      position: absolute;
      inset-inline-end: calc(var(--side) + env(safe-area-inset-right));
      bottom: calc(4px + env(safe-area-inset-bottom));
      width: 48px;
      height: 48px;
      padding: 0;
      overflow: hidden;
      border: 1px solid var(--line);
      border-radius: 50%;
      background: var(--card);
      color: var(--action);
      cursor: pointer;
    }

    /* The screen's edge would cut off a wider outline. */
    button:focus-visible {
      outline-offset: 0;
    }

    club-picture {
      aspect-ratio: 1;
      background: none;
    }
  `,
})
export class HomeButton {
  /**
   * Optional. `club-picture` gets undefined until a parent sets it.
   */
  readonly picture = input<string>();
}
