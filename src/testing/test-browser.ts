import { ReplaySubject, Subject } from 'rxjs';
import { InAppBrowser } from '../phone/in-app-browser.ts';

/** A web page over the app, of which the test says what it loads and when it is closed. */
export class TestWebPage {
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
export function provideTestBrowser(pages: TestWebPage[]) {
  const open = (address: string) => {
    const page = new TestWebPage(address);
    pages.push(page);
    return page;
  };
  return { provide: InAppBrowser, useValue: { open } };
}
