/*
 * Opens pages with `InAppBrowser` in a browser's DOM and checks both the sheet that appears and
 * what the observables report. Messages and completion go into one array, so their order is
 * checked too.
 */
import { InAppBrowser } from './in-app-browser.ts';

it('shows a web page over the app, and only receives messages from that page', async () => {
  const events: unknown[] = [];
  const page = new InAppBrowser().open('/card-payment/', 'Card payment');
  page.messages.subscribe({
    next: (message) => events.push(message),
    complete: () => events.push('closed'),
  });
  const frame = document.querySelector('iframe');
  expect([frame?.title, frame?.closest('dialog')?.ariaLabel]).toEqual(
    Array(2).fill('Card payment'),
  );
  const post = (data: unknown, source: Window | null | undefined) =>
    window.dispatchEvent(new MessageEvent('message', { data, source }));

  // A JSON string reaches subscribers parsed, while the object in the next message arrives as it
  // is.
  post('{"message":"close"}', frame?.contentWindow);
  post({ message: 'paid' }, frame?.contentWindow);
  // The source is the app's own window instead of the frame, so this one must not be reported.
  post({ message: 'from elsewhere' }, window);
  expect(events).toEqual([{ message: 'close' }, { message: 'paid' }]);

  document.querySelector<HTMLElement>('dialog button')?.click();
  expect(document.querySelector('dialog')).not.toBeNull(); // it still catches a second tap
  // After a tap the sheet closes with a delay, so the test has to wait for `messages` to complete.
  await vi.waitFor(() => expect(events.at(-1)).toBe('closed'));
  expect(document.querySelector('dialog')).toBeNull();
  const lateSubscriber = vi.fn();
  page.closed.subscribe(lateSubscriber);
  // `closed` replays its one value, so a subscriber that comes after the end still hears it at
  // once.
  expect(lateSubscriber).toHaveBeenCalledOnce();
});

it.each([
  { what: 'an error', address: 'javascript:alert(1)', frame: undefined },
  { what: 'the page', address: 'www.club.example/offer', frame: 'https://www.club.example/offer' },
])('shows $what for the link $address', ({ address, frame }) => {
  const closed = vi.fn();
  const page = new InAppBrowser().open(address);
  page.closed.subscribe(closed);
  // The error sheet has no frame, which makes this undefined. An address without a scheme gets
  // https.
  expect(document.querySelector('iframe')?.src).toBe(frame);
  expect(document.querySelector('[role=alert]') === null).toBe(frame !== undefined);
  page.close();
  expect(closed).toHaveBeenCalledOnce();
});
