import { InAppBrowser } from './in-app-browser.ts';

it('shows a web page over the app, and hears from that page alone', async () => {
  const heard: unknown[] = [];
  const page = new InAppBrowser().open('/card-payment/');
  page.messages.subscribe({
    next: (message) => heard.push(message),
    complete: () => heard.push('closed'),
  });
  const frame = document.querySelector('iframe');
  const post = (data: unknown, source: Window | null | undefined) =>
    window.dispatchEvent(new MessageEvent('message', { data, source }));

  post('{"message":"close"}', frame?.contentWindow);
  post({ message: 'paid' }, frame?.contentWindow);
  post({ message: 'from elsewhere' }, window);
  expect(heard).toEqual([{ message: 'close' }, { message: 'paid' }]);

  document.querySelector<HTMLElement>('dialog button')?.click();
  expect(document.querySelector('dialog')).not.toBeNull(); // it takes a second tap
  await vi.waitFor(() => expect(heard.at(-1)).toBe('closed'));
  expect(document.querySelector('dialog')).toBeNull();
  const late = vi.fn();
  page.closed.subscribe(late);
  expect(late).toHaveBeenCalledOnce();
});

it.each([
  { address: 'javascript:alert(1)', frame: undefined },
  { address: 'www.club.example/offer', frame: 'https://www.club.example/offer' },
])('shows $frame for $address, and else that it is wrong', ({ address, frame }) => {
  const closed = vi.fn();
  const page = new InAppBrowser().open(address);
  page.closed.subscribe(closed);
  expect(document.querySelector('iframe')?.src).toBe(frame);
  expect(document.querySelector('[role=alert]') === null).toBe(frame !== undefined);
  page.close();
  expect(closed).toHaveBeenCalledOnce();
});
