import { inject, Injectable } from '@angular/core';
import { fromEvent } from 'rxjs';
import { PAGES } from './pages.ts';

/** The page that the app was opened for, as in `/#/sessionlist`. */
@Injectable({ providedIn: 'root' })
export class DeepLink {
  private readonly pages = inject(PAGES);

  /** A link that is followed while the app runs starts it anew, as from elsewhere. */
  listen(): void {
    fromEvent(window, 'hashchange').subscribe(() => location.reload());
  }

  /** Gives the page's name once; later starts of the app's pages begin as always. */
  take(isSignedIn: boolean): string | undefined {
    const segment = /^#\/(.+)$/.exec(location.hash)?.[1];
    if (!segment) return undefined;
    history.replaceState(history.state, '', location.pathname + location.search);
    return Object.keys(this.pages).find((name) => {
      const page = this.pages[name];
      return page?.segment === segment && (page.isPublic || isSignedIn);
    });
  }
}
