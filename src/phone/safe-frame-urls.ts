import { inject, Injectable } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { safeWebUrl } from './safe-web-url.ts';

/** Lets pages of the web into a frame of the app. */
@Injectable({ providedIn: 'root' })
export class SafeFrameUrls {
  private readonly sanitizer = inject(DomSanitizer);

  /** None for what isn't a web page: a script would run inside the app. */
  allow(address: string | undefined): SafeResourceUrl | undefined {
    const page = framedPage(address);
    return page && this.sanitizer.bypassSecurityTrustResourceUrl(page);
  }
}

/** An app that came encrypted shows no page that doesn't, so that one is asked for encrypted too. */
export function framedPage(
  address: string | undefined,
  app = document.baseURI,
): string | undefined {
  const page = safeWebUrl(address, app);
  return app.startsWith('https:') ? page?.replace(/^http:/, 'https:') : page;
}
