import { ChangeDetectionStrategy, Component, computed, input, signal } from '@angular/core';

/** Letters that two lines can't hold. */
const LONG = 120;

/**
 * A text with markup, of which the first two lines show until the member wants to read on. A short
 * one shows whole, whichever lines it has.
 */
@Component({
  selector: 'club-read-more',
  template: `
    <div [class.short]="isLong() && !isWhole()" [innerHTML]="text()"></div>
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
  `,
  styles: `
    :host {
      display: block;
    }

    .short {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }

    .link {
      margin: -6px -8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReadMore {
  readonly text = input.required<string>();

  protected readonly isWhole = signal(false);
  protected readonly isLong = computed(() => this.text().replace(/<[^>]*>/g, '').length > LONG);
}
