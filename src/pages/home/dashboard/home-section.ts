import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SectionReveal } from './section-reveal.ts';

/**
 * The frame of a section of the home screen. It shows when there is something in it and the
 * sections above have had their answers:
 * `<club-home-section heading="Events" [filled]="events()?.length">…</club-home-section>`
 */
@Component({
  selector: 'club-home-section',
  template: `
    @if (filled() && isNext()) {
      <section>
        @if (heading(); as heading) {
          <h2>{{ heading }}</h2>
        }
        <ng-content />
      </section>
    }
  `,
  styles: `
    section {
      --around: 8px; /* an empty list makes no hole between the sections */
      margin-bottom: 24px;
    }

    h2 {
      margin-top: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HomeSection {
  readonly heading = input<string>();
  /** Whether there is something to show, such as the number of rows; no value before the answer. */
  readonly filled = input<unknown>();
  /** False while more rows are on their way. */
  readonly complete = input(true);

  protected readonly isNext = inject(SectionReveal).addSection(
    computed(() => this.filled() !== undefined && this.complete()),
  );
}
