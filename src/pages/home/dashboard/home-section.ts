import { Component, computed, inject, input } from '@angular/core';
import { SectionReveal } from './section-reveal.ts';

/**
 * A section of the home screen. It shows once it has content and the sections above it have loaded:
 * `<club-home-section heading="Events" [filled]="events()?.length">…</club-home-section>`
 */
@Component({
  selector: 'club-home-section',
  template: `
    @if (filled() && canShow()) {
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
      --around: 8px; /* so that an empty list leaves no gap between sections */
      margin-bottom: 24px;
    }

    h2 {
      margin-top: 0;
    }
  `,
})
export class HomeSection {
  readonly heading = input<string>();
  /** Truthy if there is something to show, such as the number of rows. Undefined while loading. */
  readonly filled = input<unknown>();
  /** False while more rows are loading. */
  readonly complete = input(true);

  protected readonly canShow = inject(SectionReveal).addSection(
    computed(() => this.filled() !== undefined && this.complete()),
  );
}
