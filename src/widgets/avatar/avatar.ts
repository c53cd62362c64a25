/*
 * Shows the picture while there is a non-empty address for it, and otherwise initials taken from
 * the name. A failed load empties `shown`, which switches the template to the initials.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { asText } from '../../services/cloud/parse-record.ts';

/** A person's picture or initials. Screen readers ignore it, so show the name beside it. */
@Component({
  selector: 'club-avatar',
  template: `
    @if (shown(); as picture) {
      <img class="initials" [src]="picture" alt="" (error)="shown.set('')" />
    } @else {
      <span class="initials" aria-hidden="true">{{ initials() }}</span>
    }
  `,
  styles: `
    :host {
      flex: none;
    }

    img {
      object-fit: cover;
    }
  `,
})
export class Avatar {
  readonly name = input.required({ transform: asText });
  readonly picture = input<string>();

  /**
   * Writable, so that a load error can clear it. A different `picture` replaces the cleared value
   * and gets its own try.
   */
  protected readonly shown = linkedSignal(() => this.picture());
  protected readonly initials = computed(() => {
    const names = this.name().split(/\s+/).filter(Boolean);
    // Uses the first and the last name: "Mia Ann Hartley" gives "MH". A single name gives one
    // letter, because `slice(1)` leaves nothing, and an empty name gives none.
    return [names.at(0), names.slice(1).at(-1)].map((name) => name?.[0] ?? '').join('');
  });
}
