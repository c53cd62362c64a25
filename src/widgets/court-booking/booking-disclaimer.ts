import { Component, computed, input } from '@angular/core';
import type { Disclaimer } from '../../club/court/booking-setup.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { ReadMore } from '../read-more/read-more.ts';

/**
 * What the club shows to members before they book. It can contain HTML, but no scripts run in it.
 */
@Component({
  selector: 'club-booking-disclaimer',
  imports: [ReadMore],
  template: `
    @if (heading(); as heading) {
      <h2>{{ heading }}</h2>
    }
    <club-read-more class="muted" [text]="description()" />
  `,
  styles: `
    :host {
      display: block;
    }

    h2 {
      margin: 0 0 4px;
    }
  `,
})
export class BookingDisclaimer {
  readonly of = input<Disclaimer>();

  protected readonly heading = computed(() => asText(this.of()?.Header));
  protected readonly description = computed(() => asText(this.of()?.Description));
}
