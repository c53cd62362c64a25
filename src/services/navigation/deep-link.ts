import { inject, Injectable } from '@angular/core';
import { PageLoader } from './page-loader.ts';

/** The page that the app was opened for, as in `/#/sessionlist`. */
@Injectable({ providedIn: 'root' })
export class DeepLink {
  private readonly loader = inject(PageLoader);

  /** Gives the page's name once; later starts of the app's pages begin as always. */
  take(): string | undefined {
    const segment = /^#\/(.+)$/.exec(location.hash)?.[1];
    if (!segment) return undefined;
    history.replaceState(history.state, '', location.pathname + location.search);
    return this.loader.nameOfSegment(segment);
  }
}
