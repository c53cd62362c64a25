import { ChangeDetectionStrategy, Component, computed, input, signal } from '@angular/core';
import type { Disclaimer } from '../../club/court/booking-setup.ts';
import { text } from '../../services/cloud/read-record.ts';

/** Letters that two lines can't hold. */
const LONG = 200;

/** What the club wants read before somebody books. Its markup shows; what would run in it doesn't. */
@Component({
  selector: 'club-booking-notice',
  template: `
    @if (heading()) {
      <section>
        <h2>{{ heading() }}</h2>
        <div class="sub" [class.clipped]="!isWhole()" [innerHTML]="description()"></div>
        @if (isLong()) {
          <button
            type="button"
            class="link"
            [attr.aria-expanded]="isWhole()"
            (click)="isWhole.set(!isWhole())"
          >
            {{ isWhole() ? 'Read Less...' : 'Read More...' }}
          </button>
        }
      </section>
    }
  `,
  styles: `
    h2 {
      margin: 0 0 4px;
    }

    .clipped {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }

    .link {
      padding: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingNotice {
  readonly of = input<Disclaimer>();

  protected readonly isWhole = signal(false);
  protected readonly heading = computed(() => text(this.of()?.Header));
  protected readonly description = computed(() => text(this.of()?.Description));
  protected readonly isLong = computed(
    () => this.description().replace(/<[^>]*>/g, '').length > LONG,
  );
}
