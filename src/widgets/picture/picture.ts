import { booleanAttribute, Component, input, linkedSignal } from '@angular/core';
import { Icon } from '../icon/icon.ts';

/**
 * A picture from the club's records. Its space is reserved, so nothing moves when it loads. If it is
 * missing or can't be loaded, the component's content shows instead, or else an icon. The default
 * `aspect-ratio` is 16 / 9. Set `object-fit` if the picture shouldn't fill the space.
 */
@Component({
  selector: 'club-picture',
  imports: [Icon],
  host: { '[class.whole]': 'whole()' },
  template: `
    @if (address(); as source) {
      <img loading="lazy" decoding="async" alt="" [src]="source" (error)="address.set(undefined)" />
    } @else {
      <ng-content><club-icon name="picture" /></ng-content>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template: 100% / 100%;
      place-items: center;
      aspect-ratio: 16 / 9;
      overflow: hidden;
      background: var(--action-soft);
      object-fit: cover;
    }

    img {
      width: 100%;
      height: 100%;
      object-fit: inherit;
    }

    club-icon {
      width: min(50%, 3rem);
      opacity: 0.5;
    }

    :host(.whole:has(img)) {
      background: none;
    }

    :host(.whole) img {
      width: auto;
      max-width: 100%;
      height: auto;
      max-height: 100%;
      border-radius: inherit;
    }
  `,
})
export class Picture {
  readonly of = input.required<string | undefined>();
  /** Shows the whole picture. If it has another shape than the space, the rest stays empty. */
  readonly whole = input(false, { transform: booleanAttribute });

  /** Undefined if the picture can't be loaded. */
  protected readonly address = linkedSignal(() => this.of());
}
