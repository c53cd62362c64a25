import { Component, input } from '@angular/core';
import { icons, type IconName } from './icons.ts';

/**
 * An icon in the colour of the text around it. A button with only an icon needs an `aria-label`.
 */
@Component({
  selector: 'club-icon',
  host: { 'aria-hidden': 'true' },
  template: `<svg viewBox="0 0 24 24"><path [attr.d]="icons[name()]" /></svg>`,
  styles: `
    :host {
      display: inline-flex;
      flex: none;
      width: 1.375rem;
      aspect-ratio: 1;
      stroke-width: 1.8;
    }

    svg {
      width: 100%;
      fill: none;
      stroke: currentcolor;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class Icon {
  readonly name = input.required<IconName>();
  protected readonly icons = icons;
}
