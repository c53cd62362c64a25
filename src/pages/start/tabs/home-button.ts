import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { Icon } from '../../../widgets/icon/icon.ts';

/** Opens the club's main tab. Floats above the bottom of the other tabs. */
@Component({
  selector: 'club-home-button',
  imports: [Icon],
  template: `
    <button type="button" aria-label="Home">
      @if (picture(); as picture) {
        <img [src]="picture" alt="" />
      } @else {
        <club-icon name="home" />
      }
    </button>
  `,
  styles: `
    button {
      position: absolute;
      inset-inline-end: calc(var(--side) + env(safe-area-inset-right));
      bottom: calc(4px + env(safe-area-inset-bottom));
      display: grid;
      place-items: center;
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

    img {
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HomeButton {
  readonly picture = input<string>();
}
