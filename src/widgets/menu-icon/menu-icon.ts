import { Component, computed, input } from '@angular/core';

/**
 * An icon whose name comes from the club's records. It has the colour of the text around it. If the
 * name is unknown, its space stays empty. For the app's own icons, use `<club-icon>`.
 */
@Component({
  selector: 'club-menu-icon',
  template: '',
  host: { 'aria-hidden': 'true', '[style.mask-image]': 'picture()' },
  styles: `
    :host {
      display: inline-block;
      flex: none;
      width: 1.375rem;
      aspect-ratio: 1;
      background: currentcolor;
      mask: center / contain no-repeat;
    }
  `,
})
export class MenuIcon {
  readonly name = input.required<string>();
  protected readonly picture = computed(
    () => `url("assets/icons/${encodeURIComponent(this.name())}.svg")`,
  );
}
