import { inject, Injectable } from '@angular/core';
import { fromEvent } from 'rxjs';
import { PAGES } from './pages.ts';

/** Opens the page that a link names, such as `/#/sessionlist`. */
@Injectable({ providedIn: 'root' })
export class DeepLink {
  private readonly pages = inject(PAGES);

  /** Restarts the app if the member follows a link while it runs. */
  listen(): void {
    fromEvent(window, 'hashchange').subscribe(() => location.reload());
  }

  /** Returns the page's name once. Afterwards, `reset` shows the usual first page. */
  take(isSignedIn: boolean): string | undefined {
    const segment = location.hash.replace('#/', '');
    history.replaceState(history.state, '', location.pathname + location.search);
    return Object.keys(this.pages).find((name) => {
      const page = this.pages[name];
      return page?.segment === segment && (page.isPublic || isSignedIn);
    });
  }
}
