import { announce } from './announcer.ts';

/** Milliseconds. A shorter wait is over before it is told. */
const WORTH_TELLING = 700;

/**
 * The one loader of the screen, for everything that is waited for. It shows the newest text, and
 * makes way while something else needs the member's eyes.
 */
export class Loaders {
  private readonly texts = new Map<symbol, string>();
  private readonly others = new Set<symbol>();
  private cover?: HTMLElement;
  private leftFocus: Element | null = null;
  private told?: string;
  private keepSilent = () => {};

  /** Gives the way to hide it; hiding it twice is harmless. */
  show(text: string): () => void {
    const loader = Symbol();
    this.texts.set(loader, text);
    this.draw();
    return () => {
      this.texts.delete(loader);
      this.draw();
    };
  }

  /** Hides every loader until the function given back is called. */
  makeWay(): () => void {
    const other = Symbol();
    this.others.add(other);
    this.draw();
    return () => {
      this.others.delete(other);
      this.draw();
    };
  }

  private draw(): void {
    const text = [...this.texts.values()].at(-1);
    if (text === undefined || this.others.size) return this.uncover();
    this.cover ??= this.coverPages();
    if (this.told === text) return;
    this.told = text;
    this.cover.querySelector('p')!.textContent = text;
    this.keepSilent();
    this.keepSilent = announce(text || 'Please wait', WORTH_TELLING);
  }

  private coverPages(): HTMLElement {
    const cover = document.createElement('div');
    cover.className = 'loader';
    cover.innerHTML = '<div><i></i><p></p></div>';
    this.leftFocus = document.activeElement;
    setPagesInert(true);
    document.body.append(cover);
    return cover;
  }

  private uncover(): void {
    if (!this.cover) return;
    this.cover.remove();
    this.cover = undefined;
    this.told = undefined;
    this.keepSilent();
    setPagesInert(false);
    // Whoever works with the keyboard goes on where they were.
    if (document.activeElement === document.body && this.leftFocus instanceof HTMLElement) {
      this.leftFocus.focus({ preventScroll: true });
    }
  }
}

/** A page under a loader takes neither taps nor keys. */
function setPagesInert(inert: boolean): void {
  document.querySelector('ion-app')?.toggleAttribute('inert', inert);
}
