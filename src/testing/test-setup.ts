/** Never reports anything, because nothing scrolls or changes its size in jsdom. */
class Observer {
  observe(): void {}
  unobserve(): void {}
  disconnect(): void {}
}

// Browser features that jsdom 29 doesn't have.
Object.assign(globalThis, {
  IntersectionObserver: Observer,
  ResizeObserver: Observer,
  matchMedia: () => ({ matches: true }),
});
Element.prototype.scrollTo = () => {};
Element.prototype.scrollIntoView = () => {};
Object.defineProperty(HTMLElement.prototype, 'inert', {
  get(this: HTMLElement) {
    return this.hasAttribute('inert');
  },
  set(this: HTMLElement, isInert: boolean) {
    this.toggleAttribute('inert', isInert);
  },
});
Object.assign(HTMLDialogElement.prototype, {
  showModal(this: HTMLDialogElement) {
    this.open = true;
  },
  close(this: HTMLDialogElement) {
    this.open = false;
    this.dispatchEvent(new Event('close'));
  },
});

const SECOND = 1000;

// Ignores timers of more than a second, such as for hiding a toast. On a busy machine, they could
// run in the middle of a test. Tests that need them use fake timers.
const originalSetTimeout = globalThis.setTimeout;
globalThis.setTimeout = ((run: () => void, time = 0) =>
  time <= SECOND
    ? originalSetTimeout(run, time)
    : originalSetTimeout(() => {})) as typeof setTimeout;

beforeEach(() => {
  document.body.replaceChildren();
  localStorage.clear();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
