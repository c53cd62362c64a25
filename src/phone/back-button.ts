import { Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent, type Observable } from 'rxjs';
import { phonePlatform } from './phone-platform.ts';
import { pluginEvents } from './plugin-events.ts';

/** Enough for all pages and panels that a member opens one above the other. */
const MAX_SPARE_ENTRIES = 20;

/** What the app stores in each of its entries in the browser's history. */
interface HistoryEntry {
  /** How many entries the back button can use up before it leaves the app. */
  readonly spareEntries: number;
  /** In milliseconds. Later entries are further forward. */
  readonly addedAt: number;
}

/** The browser's entry when it last changed. It shows in which direction the next change goes. */
let current = currentEntry();

/**
 * The back button of the phone or the browser. A browser goes back immediately. So the app keeps
 * spare entries in its history, which the button can use up. Safari skips entries that a script
 * adds without a recent tap. That's why each tap adds one.
 */
@Injectable({ providedIn: 'root' })
export class PhoneBackButton {
  readonly pressed: Observable<unknown> = phonePlatform()
    ? pluginEvents<unknown>(async (listener) => {
        const { App } = await import('@capacitor/app');
        return App.addListener('backButton', listener);
      })
    : fromEvent(window, 'popstate').pipe(filter(() => hasGoneBack()));

  constructor() {
    if (phonePlatform()) return;
    if (!current.spareEntries) restartSpareEntries();
    fromEvent(document, 'click', { capture: true })
      .pipe(
        filter(() => currentEntry().spareEntries < MAX_SPARE_ENTRIES),
        takeUntilDestroyed(),
      )
      .subscribe(() => addSpareEntry());
    // Alt+Left goes back too. Tabs and tables use the arrow keys, and would prevent that.
    fromEvent<KeyboardEvent>(document, 'keydown', { capture: true })
      .pipe(
        filter(({ key, altKey, metaKey }) => key.startsWith('Arrow') && (altKey || metaKey)),
        takeUntilDestroyed(),
      )
      .subscribe((event) => event.stopPropagation());
  }

  /** Leaves the app without closing it. */
  async leave(): Promise<void> {
    // The pages of closed frames can stop this halfway. That counts as another press, so the app
    // tries again.
    if (!phonePlatform()) return history.go(-1 - currentEntry().spareEntries);
    const { App } = await import('@capacitor/app');
    await App.minimizeApp();
  }
}

/**
 * Counts the spare entries from here. Call this after closing a frame: its pages stay in the
 * browser's history, and going back to them would do nothing.
 */
export function restartSpareEntries(): void {
  const address = location.href;
  current = { spareEntries: 0, addedAt: Date.now() };
  // Without its hash, going back to this entry doesn't open the deep link again.
  history.replaceState(current, '', location.pathname + location.search);
  addSpareEntry(address);
}

function addSpareEntry(address?: string): void {
  // `current` can be old: coming back from another website causes no `popstate` event in Safari.
  current = { spareEntries: currentEntry().spareEntries + 1, addedAt: Date.now() };
  history.pushState(current, '', address);
}

/**
 * Call this once for each `popstate` event. The browser's forward button and links to the app's
 * pages cause it too.
 */
function hasGoneBack(): boolean {
  if (location.hash) return false;
  const before = current;
  current = currentEntry();
  const isBack = current.addedAt <= before.addedAt;
  if (!current.spareEntries) addSpareEntry();
  return isBack;
}

function currentEntry(): HistoryEntry {
  return { spareEntries: 0, addedAt: 0, ...(history.state as HistoryEntry | null) };
}
