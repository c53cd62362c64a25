import { announce } from './announcer.ts';

/** Milliseconds. Screen readers say nothing about a shorter wait. */
const ANNOUNCE_DELAY = 700;

/**
 * All pending work shares one loader on the screen. It shows the latest text, and is hidden while a
 * question or a lasting toast needs the member's attention.
 */
export class Loaders {
  private readonly texts = new Map<symbol, string>();
  private readonly suspensions = new Set<symbol>();
  private cover?: HTMLElement;
  private focusedBefore: Element | null = null;
  private shownText?: string;
  private cancelAnnouncement = () => {};

  /** The returned function hides it. Calling that twice is harmless. */
  show(text: string): () => void {
    const loader = Symbol();
    this.texts.set(loader, text);
    this.draw();
    return () => {
      this.texts.delete(loader);
      this.draw();
    };
  }

  /** Hides every loader until the returned function is called. */
  suspend(): () => void {
    const suspension = Symbol();
    this.suspensions.add(suspension);
    this.draw();
    return () => {
      this.suspensions.delete(suspension);
      this.draw();
    };
  }

  private draw(): void {
    const text = [...this.texts.values()].at(-1);
    if (text === undefined || this.suspensions.size) return this.uncover();
    this.cover ??= this.coverPages();
    if (this.shownText === text) return;
    this.shownText = text;
    this.cover.querySelector('p')!.textContent = text;
    this.cancelAnnouncement();
    this.cancelAnnouncement = announce(text || 'Please wait', ANNOUNCE_DELAY);
  }

  private coverPages(): HTMLElement {
    const cover = document.createElement('div');
    cover.className = 'loader';
    cover.innerHTML = '<div><i></i><p></p></div>';
    this.focusedBefore = document.activeElement;
    setPagesInert(true);
    document.body.append(cover);
    return cover;
  }

  private uncover(): void {
    if (!this.cover) return;
    this.cover.remove();
    this.cover = undefined;
    this.shownText = undefined;
    this.cancelAnnouncement();
    setPagesInert(false);
    // Keyboard users continue where they were.
    if (document.activeElement === document.body && this.focusedBefore instanceof HTMLElement) {
      this.focusedBefore.focus({ preventScroll: true });
    }
  }
}

/** Pages under a loader ignore taps and keys. */
function setPagesInert(inert: boolean): void {
  document.querySelector('ion-app')?.toggleAttribute('inert', inert);
}
