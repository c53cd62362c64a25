import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { Overlays } from './overlays.ts';

const shown = (selector: string) =>
  [...document.querySelectorAll(selector)].map((one) => one.textContent);

let overlays: Overlays;

beforeEach(() => {
  overlays = TestBed.inject(Overlays);
});

it('shows a toast for its time, or until its button closes it', () => {
  vi.useFakeTimers();
  overlays.toast('Saved', { duration: 2_000 });
  overlays.toast('No court is free', { kind: 'error', duration: 9_000, closeButton: true });
  vi.advanceTimersByTime(2_000);
  expect(shown('[role=status]')).toEqual([]);
  document.querySelector<HTMLElement>('[role=alert] [aria-label=Close]')?.click();
  expect(shown('[role=alert]')).toEqual([]);
});

it("keeps toasts above the phone's keyboard, which covers the page", () => {
  const seen = Object.assign(new EventTarget(), { height: innerHeight - 300, offsetTop: 0 });
  vi.stubGlobal('visualViewport', seen);
  overlays.toast('Please enter password');
  const row = document.querySelector<HTMLElement>('.toasts')!;
  expect(row.style.getPropertyValue('--keyboard')).toBe('300px');
  seen.height = innerHeight;
  seen.dispatchEvent(new Event('resize'));
  expect(row.style.getPropertyValue('--keyboard')).toBe('0px');
  vi.unstubAllGlobals();
});

it('keeps toasts above a foot that appears after them', () => {
  vi.useFakeTimers();
  overlays.toast('Select at least one session');
  const foot = document.createElement('div');
  foot.className = 'footer';
  foot.getBoundingClientRect = () => new DOMRect(0, innerHeight - 76, innerWidth, 76);
  document.body.append(foot);
  vi.advanceTimersByTime(1_000);
  const row = document.querySelector<HTMLElement>('.toasts')!;
  expect(row.style.getPropertyValue('--foot')).toBe('76px');
});

it('says the same words once, however often they are called for', () => {
  vi.useFakeTimers();
  overlays.toast('Please enter password', { duration: 2_000 });
  vi.advanceTimersByTime(1_500);
  overlays.toast('Please enter password', { duration: 2_000 });
  expect(shown('.toast')).toEqual(['Please enter password']);
  vi.advanceTimersByTime(1_500);
  expect(shown('.toast')).toEqual(['Please enter password']);
});

it('ends the errors of earlier tries with a success, but for those that the member must close', () => {
  overlays.toast('Please enter password', { kind: 'error' });
  overlays.toast('Please tell your club', { kind: 'error', duration: Infinity, closeButton: true });
  overlays.toast('Saved');
  expect(shown('.toast')).toEqual(['Please tell your club×', 'Saved']);
});

it('covers the pages while work runs, also when it fails', async () => {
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
  { when: 'a read has ended', end: (read: Subject<string>) => read.complete() },
  { when: 'it does not end without a connection', end: () => vi.advanceTimersByTime(10_000) },
])('uncovers the pages when $when', ({ end }) => {
  vi.useFakeTimers();
  const read = new Subject<string>();
  overlays.withLoaderWhileReading('Please wait', read).subscribe();
  expect(shown('.loader')).toEqual(['Please wait']);
  end(read);
  expect(shown('.loader')).toEqual([]);
});

it('covers the pages only when what is there at once as a rule takes longer', async () => {
  vi.useFakeTimers();
  let arrive!: () => void;
  const code = overlays.withLoaderIfSlow(new Promise<void>((resolve) => (arrive = resolve)));
  vi.advanceTimersByTime(400);
  expect(shown('.loader')).toEqual([]);
  vi.advanceTimersByTime(100);
  expect(shown('.loader')).toEqual(['Please wait']);
  arrive();
  await code;
  expect(shown('.loader')).toEqual([]);
});

it('puts the loader away while a notice shows, and back when work still runs after it', () => {
  const hideLoader = overlays.showLoader('Please wait');
  const hideNotice = overlays.showPersistentToast('You are offline');
  expect(shown('.loader, .toast')).toEqual(['You are offline']);
  hideNotice();
  expect(shown('.loader, .toast')).toEqual(['Please wait']);
  hideLoader();
  expect(shown('.loader, .toast')).toEqual([]);
});

it('keeps the pages covered while a notice shows during work that nobody may leave', async () => {
  let end = () => {};
  const done = overlays.withBlockingLoader(
    'Please wait',
    () => new Promise<void>((over) => (end = over)),
  );
  const hideNotice = overlays.showPersistentToast('You are offline');
  expect(shown('.loader, .toast')).toEqual(['Please wait', 'You are offline']);
  end();
  await done;
  expect(shown('.loader, .toast')).toEqual(['You are offline']);
  hideNotice();
});

describe('a question', () => {
  const asked = () =>
    vi.waitUntil(() =>
      document.querySelector<HTMLIonAlertElement>('ion-alert:not(.overlay-hidden):has(button)'),
    );

  it.each([
    { answer: 'Yes', confirmed: true },
    { answer: 'No', confirmed: false },
  ])('is confirmed by "$answer": $confirmed', async ({ answer, confirmed }) => {
    const outcome = overlays.confirm('Cancel Booking', 'Are you sure?');
    const buttons = [...(await asked()).querySelectorAll('button')];
    buttons.find((button) => button.textContent === answer)?.click();
    expect(await outcome).toBe(confirmed);
  });

  it('shows that "Yes" takes something away', async () => {
    const outcome = overlays.confirm('Session Remove', 'Are you sure?', { removes: true });
    const alert = await asked();
    expect(alert.classList).toContain('removal');
    await alert.dismiss();
    await outcome;
  });

  it('is asked once when the tap comes twice', async () => {
    const [outcome, second] = [1, 2].map(() => overlays.confirm('Cancel Booking', 'Are you sure?'));
    expect(await second).toBe(false);
    const yes = [...(await asked()).querySelectorAll('button')].at(-1)!;
    yes.click();
    expect(await outcome).toBe(true);
  });

  it('stands before a loader, and means no when it is closed without an answer', async () => {
    const hideLoader = overlays.showLoader('Please wait');
    const outcome = overlays.confirm('Cancel Booking', 'Are you sure?');
    const alert = await asked();
    expect(shown('.loader')).toEqual([]);
    await alert.dismiss();
    expect(await outcome).toBe(false);
    expect(shown('.loader')).toEqual(['Please wait']);
    hideLoader();
  });
});
