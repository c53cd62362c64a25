import { ReplaySubject, Subject } from 'rxjs';
import { InAppBrowser } from '../phone/in-app-browser.ts';

/** Replaces a web page in the in-app browser. The test decides when it loads and closes. */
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

/** Instead of opening web pages, this adds them to `pages`. */
export function provideTestBrowser(pages: TestWebPage[]) {
  const open = (address: string) => {
    const page = new TestWebPage(address);
    pages.push(page);
    return page;
  };
  const { reportsAddress } = InAppBrowser.prototype;
  return { provide: InAppBrowser, useValue: { open, reportsAddress } };
}
