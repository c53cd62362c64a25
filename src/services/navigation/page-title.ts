import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { clubName } from '../../../settings/club-name.ts';
import { PageVisits } from './page-visits.ts';

/** Keeps the document's title the same as the heading of the visible page. */
export function syncDocumentTitle(): void {
  document.title = clubName;
  inject(PageVisits)
    .all.pipe(takeUntilDestroyed())
    .subscribe(({ element }) => {
      const name = headingOf(element)?.textContent.trim();
      if (name) document.title = `${name} · ${clubName}`;
    });
}

/**
 * The heading of the top page. The first page of a tab has none, so the tab bar's heading counts.
 */
function headingOf(element: HTMLElement): Element | null | undefined {
  const headings = [...element.querySelectorAll('h1')].filter(
    (heading) => !heading.closest('.ion-page-hidden, [role=tabpanel][inert]'),
  );
  return headings.at(-1) ?? element.parentElement?.closest('.ion-page')?.querySelector('h1');
}
