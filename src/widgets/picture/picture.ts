import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  input,
  linkedSignal,
} from '@angular/core';

/**
 * A picture from the club's records. Its space is reserved, so nothing moves when it loads. Without
 * a picture, the space stays empty. The default `aspect-ratio` is 16 / 9.
 */
@Component({
  selector: 'club-picture',
  template: `
    @if (address(); as source) {
      <img
        loading="lazy"
        decoding="async"
        alt=""
        [class.whole]="whole()"
        [src]="source"
        (error)="address.set(undefined)"
      />
    }
  `,
  styles: `
    :host {
      display: block;
      aspect-ratio: 16 / 9;
      overflow: hidden;
      background: var(--action-soft);
    }

    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }

    .whole {
      object-fit: contain;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Picture {
  readonly of = input.required<string | undefined>();
  /** Shows the whole picture, with space beside it if it has another shape. */
  readonly whole = input(false, { transform: booleanAttribute });

  /** Undefined if the picture can't be loaded. */
  protected readonly address = linkedSignal(() => this.of());
}
