/*
 * Shows a club's disclaimer, with the header as an `h2` above the description, which goes to
 * `club-read-more`.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { Disclaimer } from '../../club/court/booking-setup.ts';
import { text } from '../../services/cloud/read-record.ts';
import { ReadMore } from '../read-more/read-more.ts';

/** What the club wants read before somebody books. Its markup shows; what would run in it doesn't. */
@Component({
  selector: 'club-booking-notice',
  imports: [ReadMore],
  template: `
    @if (heading(); as heading) {
      <h2>{{ heading }}</h2>
    }
    <club-read-more class="sub" [text]="description()" />
  `,
  styles: `
    :host {
      display: block;
    }

    h2 {
      margin: 0 0 4px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingNotice {
  readonly of = input<Disclaimer>();

  /**
   * The template draws the `h2` only if this is truthy, so an empty header leaves no blank heading
   * with its margin above the description.
   */
  protected readonly heading = computed(() => text(this.of()?.Header));
  protected readonly description = computed(() => text(this.of()?.Description));
}
