import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';

/**
 * An icon that the club's records name, in the colour of the text beside it. For an unknown name
 * its place stays empty. The app's own icons are those of `Icon`.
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuIcon {
  readonly name = input.required<string>();
  protected readonly picture = computed(
    () => `url("assets/icons/${encodeURIComponent(this.name())}.svg")`,
  );
}
