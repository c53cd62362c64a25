/*
 * Runs the overlay service against the real document and reads the results back as the text and
 * attributes of elements on the page. Each test takes its service from the TestBed, calls it, and
 * then looks for toasts, loaders or alerts by selector. Fake timers move the clock in the tests
 * about durations and delays. The tests about questions wait for an Ionic alert to open, then
 * click its buttons or dismiss it, and await the promise that the service returned.
 */
import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { Subject } from 'rxjs';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { Overlays } from './overlays.ts';

/**
 * Returns texts in document order, not in the order of the selectors. A toast's text includes its
 * buttons, so a close button adds "×" at the end.
 */
const shown = (selector: string) =>
  [...document.querySelectorAll(selector)].map((one) => one.textContent);

let overlays: Overlays;

beforeEach(() => {
  overlays = TestBed.inject(Overlays);
});

it('shows a toast until its time is over or the member closes it', () => {
  vi.useFakeTimers();
  overlays.toast('Saved', { duration: 2_000 });
  overlays.toast('No court is free', { kind: 'error', duration: 9_000, closeButton: true });
  vi.advanceTimersByTime(2_000);
  expect(shown('[role=status]')).toEqual([]);
  // 7,000 of the 9,000 milliseconds are left here, so the click is what removes the error.
  document.querySelector<HTMLElement>('[role=alert] [aria-label=Close]')?.click();
  expect(shown('[role=alert]')).toEqual([]);
});

it("keeps toasts above the phone's keyboard, which covers the page", () => {
  // The covered height is innerHeight - offsetTop - height, here innerHeight - 0 - (innerHeight -
  // 300) = 300. The stub must be in place before the toast, because the viewport is read when the
  // toast container is created.
  const viewport = Object.assign(new EventTarget(), { height: innerHeight - 300, offsetTop: 0 });
  vi.stubGlobal('visualViewport', viewport);
  overlays.toast('Please enter password');
  const container = document.querySelector<HTMLElement>('.toasts')!;
  expect(container.style.getPropertyValue('--keyboard')).toBe('300px');
  viewport.height = innerHeight;
  viewport.dispatchEvent(new Event('resize'));
  expect(container.style.getPropertyValue('--keyboard')).toBe('0px');
  vi.unstubAllGlobals();
});

it('keeps toasts above a footer that appears after them', () => {
  vi.useFakeTimers();
  overlays.toast('Select at least one session');
  const footer = document.createElement('div');
  footer.className = 'footer';
  // A footer counts if it has a height, is within the width of the screen and reaches its bottom
  // edge. This one starts 76 pixels above that edge.
  footer.getBoundingClientRect = () => new DOMRect(0, innerHeight - 76, innerWidth, 76);
  document.body.append(footer);
  // The footer is looked for every 200 milliseconds while the toast is on the page. The default
  // duration of 3,000 keeps it there long enough.
  vi.advanceTimersByTime(1_000);
  const container = document.querySelector<HTMLElement>('.toasts')!;
  expect(container.style.getPropertyValue('--foot')).toBe('76px');
});

it('shows a repeated text only once, and for longer', () => {
  vi.useFakeTimers();
  overlays.toast('Please enter password', { duration: 2_000 });
  vi.advanceTimersByTime(1_500);
  overlays.toast('Please enter password', { duration: 2_000 });
  expect(shown('.toast')).toEqual(['Please enter password']);
  // The clock is now at 3,000. The first toast would have gone at 2,000, but the second replaced
  // it at 1,500 and stays until 3,500.
  vi.advanceTimersByTime(1_500);
  expect(shown('.toast')).toEqual(['Please enter password']);
});

it('hides earlier errors after a success, except those that the member must close', () => {
  overlays.toast('Please enter password', { kind: 'error' });
  // An infinite duration marks the toast as lasting, and hiding errors skips those.
  overlays.toast('Please tell your club', { kind: 'error', duration: Infinity, closeButton: true });
  overlays.toast('Saved');
  expect(shown('.toast')).toEqual(['Please tell your club×', 'Saved']);
});

it('covers the pages until work has succeeded or failed', async () => {
  const pages = document.body.appendChild(document.createElement('ion-app'));
  let fail: (failure: Error) => void = () => {};
  const work = new Promise<never>((_, reject) => (fail = reject));
  const done = overlays.withLoader('Please wait', () => work);
  expect(shown('.loader')).toEqual(['Please wait']);
  expect(pages.hasAttribute('inert')).toBe(true);
  fail(new Error('refused'));
  await expect(done).rejects.toThrow('refused');
  expect(shown('.loader')).toEqual([]);
  expect(pages.hasAttribute('inert')).toBe(false);
});

it.each([
  { when: 'the read has ended', end: (read: Subject<string>) => read.complete() },
  {
    when: 'the read takes too long',
    // Equals the read timeout. The read itself stays open, so it's the timer that hides the
    // loader.
    end: () => vi.advanceTimersByTime(10_000),
  },
])('stops covering the pages when $when', ({ end }) => {
  vi.useFakeTimers();
  const read = new Subject<string>();
  overlays.withLoaderWhileReading('Please wait', read).subscribe();
  expect(shown('.loader')).toEqual(['Please wait']);
  end(read);
  expect(shown('.loader')).toEqual([]);
});

it('covers the pages for usually fast work only after half a second', async () => {
  vi.useFakeTimers();
  let arrive!: () => void;
  const code = overlays.withLoaderIfSlow(new Promise<void>((resolve) => (arrive = resolve)));
  vi.advanceTimersByTime(400);
  expect(shown('.loader')).toEqual([]);
  // Reaches the delay of 500 milliseconds: 400 + 100.
  vi.advanceTimersByTime(100);
  expect(shown('.loader')).toEqual(['Please wait']);
  arrive();
  await code;
  expect(shown('.loader')).toEqual([]);
});

it('hides the loader while a persistent toast shows', () => {
  const hideLoader = overlays.showLoader('Please wait');
  const hideToast = overlays.showPersistentToast('You are offline');
  expect(shown('.loader, .toast')).toEqual(['You are offline']);
  hideToast();
  expect(shown('.loader, .toast')).toEqual(['Please wait']);
  hideLoader();
  expect(shown('.loader, .toast')).toEqual([]);
});

it('keeps a blocking loader while a persistent toast shows', async () => {
  let end = () => {};
  const done = overlays.withBlockingLoader(
    'Please wait',
    () => new Promise<void>((over) => (end = over)),
  );
  // Must come after the work has started, because whether loaders are suspended is decided when
  // the toast is shown.
  const hideToast = overlays.showPersistentToast('You are offline');
  expect(shown('.loader, .toast')).toEqual(['Please wait', 'You are offline']);
  end();
  await done;
  expect(shown('.loader, .toast')).toEqual(['You are offline']);
  hideToast();
});

describe('a question', () => {
  // The code of the alert is imported first, so the alert appears some time after the call. It's
  // ready when it's visible and has its buttons.
  const openAlert = () =>
    vi.waitUntil(() =>
      document.querySelector<HTMLIonAlertElement>('ion-alert:not(.overlay-hidden):has(button)'),
    );

  it.each([
    { answer: 'Yes', confirmed: true },
    { answer: 'No', confirmed: false },
  ])('returns $confirmed after "$answer"', async ({ answer, confirmed }) => {
    const outcome = overlays.confirm('Cancel Booking', 'Are you sure?');
    const buttons = [...(await openAlert()).querySelectorAll('button')];
    buttons.find((button) => button.textContent === answer)?.click();
    expect(await outcome).toBe(confirmed);
  });

  it('warns if "Yes" removes something', async () => {
    const outcome = overlays.confirm('Remove Session', 'Are you sure?', { removes: true });
    const alert = await openAlert();
    expect(alert.classList).toContain('removal');
    // No button was tapped, so the outcome is false. Awaiting it lets the question finish its
    // clean-up.
    await alert.dismiss();
    await outcome;
  });

  it('opens only once after a double tap', async () => {
    // The first call notes the question's text before it waits for anything, so the second finds
    // it open and returns false at once.
    const [outcome, second] = [1, 2].map(() => overlays.confirm('Cancel Booking', 'Are you sure?'));
    expect(await second).toBe(false);
    const yes = [...(await openAlert()).querySelectorAll('button')].at(-1)!;
    yes.click();
    expect(await outcome).toBe(true);
  });

  it("shows an error if it can't be loaded, and can be asked again", async () => {
    allowLoggedError('"Cancel Booking" did not open');
    const ask = () => overlays.confirm('Cancel Booking', 'Are you sure?');
    // Rejects one call. The next one creates a real alert.
    vi.spyOn(TestBed.inject(AlertController), 'create').mockRejectedValueOnce(new Error('offline'));
    expect(await ask()).toBe(false);
    expect(shown('.toast')).toEqual([expect.stringContaining('check your connection')]);
    // Works because a failed question is also removed from the open ones. Otherwise this would
    // count as a double tap.
    const outcome = ask();
    [...(await openAlert()).querySelectorAll('button')].at(-1)!.click();
    expect(await outcome).toBe(true);
  });

  it('hides the loader while it is open, and means no if it is closed without an answer', async () => {
    const hideLoader = overlays.showLoader('Please wait');
    const outcome = overlays.confirm('Cancel Booking', 'Are you sure?');
    const alert = await openAlert();
    expect(shown('.loader')).toEqual([]);
    await alert.dismiss();
    // Loaders resume before the outcome resolves, so it must be awaited before looking for the
    // loader.
    expect(await outcome).toBe(false);
    expect(shown('.loader')).toEqual(['Please wait']);
    hideLoader();
  });
});
