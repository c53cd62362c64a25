import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  input,
  linkedSignal,
} from '@angular/core';

/**
 * A picture that the club's records name. Its room is there before it is, so that nothing moves when
 * it comes, and stays empty where there is none. Its `aspect-ratio` is 16 / 9 unless the page says
 * otherwise.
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
  /** Shows all of it, with room beside it where it has another shape. */
  readonly whole = input(false, { transform: booleanAttribute });

  /** None for a picture that doesn't arrive. */
  protected readonly address = linkedSignal(() => this.of());
}
