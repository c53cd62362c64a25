import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { icons, type IconName } from './icons.ts';

/** A line drawing in the colour of the text beside it. A control of only an icon names itself. */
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Icon {
  readonly name = input.required<IconName>();
  protected readonly icons = icons;
}
