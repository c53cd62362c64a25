import { inject, Injectable } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { safeWebUrl } from './safe-web-url.ts';

/** Addresses of web pages that the app can show in a frame. */
@Injectable({ providedIn: 'root' })
export class SafeFrameUrls {
  private readonly sanitizer = inject(DomSanitizer);

  /** Undefined for anything but http and https, because a script would run inside the app. */
  allow(address: string | undefined): SafeResourceUrl | undefined {
    const page = frameUrl(address);
    return page && this.sanitizer.bypassSecurityTrustResourceUrl(page);
  }
}

/** Browsers block http frames in an https page. An https app requests these pages by https too. */
export function frameUrl(address: string | undefined, app = document.baseURI): string | undefined {
  const page = safeWebUrl(address, app);
  return app.startsWith('https:') ? page?.replace(/^http:/, 'https:') : page;
}
