import { Component, input } from '@angular/core';
import type { LiveRead } from '../../services/cloud/live-read.ts';

/**
 * Hides a number until it has loaded, so that nobody takes a 0 for their balance. While the read is
 * pending, a grey bar reserves the space. If it fails, there is a dash.
 *
 *     <b [clubLoadedNumber]="points">{{ points() }}</b>
 */
@Component({
  selector: '[clubLoadedNumber]',
  template: `
    @switch (clubLoadedNumber().state()) {
      @case ('loaded') {
        <ng-content />
      }
      @case ('loading') {
        <span class="awaited" role="img" aria-label="Loading"></span>
      }
      @case ('failed') {
        <span role="img" aria-label="Not available">–</span>
      }
    }
  `,
})
export class LoadedNumber {
  /** The read that the number comes from. */
  readonly clubLoadedNumber = input.required<Pick<LiveRead<unknown>, 'state'>>();
}
