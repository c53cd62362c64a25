import { ReplaySubject, Subject } from 'rxjs';
import { InAppBrowser } from '../phone/in-app-browser.ts';

/** A web page over the app, of which the test says what it loads and when it is closed. */
export class ShownPage {
  readonly address: string;
  readonly loaded = new Subject<string>();
  readonly closed = new ReplaySubject<void>(1);

  constructor(address: string) {
    this.address = address;
  }

  readonly close = () => {
    this.closed.next();
    this.loaded.complete();
  };
}

/** Puts the pages that the app opens into the list instead. */
export function pagesInto(pages: ShownPage[]) {
  const open = (address: string) => {
    const page = new ShownPage(address);
    pages.push(page);
    return page;
  };
  return { provide: InAppBrowser, useValue: { open } };
}
