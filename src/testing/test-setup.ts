/** Nothing comes on a screen that isn't there, and nothing changes its size. */
class Observer {
  observe(): void {}
  unobserve(): void {}
  disconnect(): void {}
}

// What the browser of the tests lacks, since it has no screen.
Object.assign(globalThis, {
  IntersectionObserver: Observer,
  ResizeObserver: Observer,
  matchMedia: () => ({ matches: true }),
});
Element.prototype.scrollTo = () => {};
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

// What the app does after some seconds, such as hiding a toast, would come in the middle of a test on a
// busy machine. A test that is about it uses fake timers.
const soon = globalThis.setTimeout;
globalThis.setTimeout = ((run: () => void, time = 0) =>
  time <= SECOND ? soon(run, time) : soon(() => {})) as typeof setTimeout;

/** Each test begins with an empty screen and an empty phone, at the true time. */
beforeEach(() => {
  document.body.replaceChildren();
  localStorage.clear();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
