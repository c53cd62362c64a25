import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PageVisits } from './page-visits.ts';

/** Names the document after the page before the member, as its heading does. */
export function syncDocumentTitle(): void {
  const club = document.title;
  inject(PageVisits)
    .all.pipe(takeUntilDestroyed())
    .subscribe(({ element }) => {
      const name = headingOf(element)?.textContent.trim();
      if (name) document.title = `${name} · ${club}`;
    });
}

/** The foremost page within the element names it. A tab's first page is named over the tabs. */
function headingOf(element: HTMLElement): Element | null | undefined {
  const headings = [...element.querySelectorAll('h1')].filter(
    (heading) => !heading.closest('.ion-page-hidden, [role=tabpanel][inert]'),
  );
  return headings.at(-1) ?? element.parentElement?.closest('.ion-page')?.querySelector('h1');
}
