import { Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent, type Observable } from 'rxjs';
import { phonePlatform } from './phone-platform.ts';
import { pluginEvents } from './plugin-events.ts';

/** Enough for all pages and panels that a member opens one above the other. */
const MAX_SPARE_ENTRIES = 20;

/** Milliseconds in which a browser goes back, unless the step is too large. */
const STEP_TIME = 300;

/** What the app stores in each of its entries in the browser's history. */
interface HistoryEntry {
  /** How many entries the back button can use up before it leaves the app. */
  readonly spareEntries: number;
  /** Counts the app's entries. Later ones are further forward. */
  readonly index: number;
}

/** The browser's entry when it last changed. It shows in which direction the next change goes. */
let current = currentEntry();

/**
 * The back button of the phone or the browser. A browser goes back immediately. So the app keeps
 * spare entries in its history, which the button can use up. Browsers skip entries that a script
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
    if (!current.spareEntries) restartSpareEntries(1);
    fromEvent(document, 'click', { capture: true })
      .pipe(
        filter(() => currentEntry().spareEntries < MAX_SPARE_ENTRIES),
        takeUntilDestroyed(),
      )
      .subscribe(() => addSpareEntry());
    // Alt+Left goes back too. Tabs and tables use the arrow keys, and would prevent that. When the
    // browser fills in a form, its events have no `key`.
    fromEvent<KeyboardEvent>(document, 'keydown', { capture: true })
      .pipe(
        filter(({ key, altKey, metaKey }) => (altKey || metaKey) && key.startsWith('Arrow')),
        takeUntilDestroyed(),
      )
      .subscribe((event) => event.stopPropagation());
  }

  /** Leaves the app without closing it. */
  async leave(): Promise<void> {
    if (phonePlatform()) {
      const { App } = await import('@capacitor/app');
      return App.minimizeApp();
    }
    // Reaching the app's first entry counts as another press, which leaves the app. In a new tab,
    // nothing is before that entry. The browser then stays there, and the next press leaves the tab.
    goBack(currentEntry().spareEntries || 1);
  }
}

/**
 * Call this before opening a frame, and the returned function after closing it. The frame's pages
 * stay in the browser's history, and going back to them would do nothing. So the spare entries are
 * added again after them.
 */
export function keepSpareEntries(): () => void {
  const opened = currentEntry();
  return () => {
    const wasClosedByBack = currentEntry().index < opened.index;
    if (!wasClosedByBack) restartSpareEntries(opened.spareEntries);
  };
}

/** Counts the spare entries from here, and adds the first ones. */
function restartSpareEntries(count: number): void {
  const address = location.href;
  current = { ...currentEntry(), spareEntries: 0 };
  // Without its hash, going back to this entry doesn't open the deep link again.
  history.replaceState(current, '', location.pathname + location.search);
  while (current.spareEntries < count) addSpareEntry(address);
}

/**
 * Goes back by fewer steps if the browser doesn't have that many. Most browsers only keep a tab's
 * latest 50 entries, and do nothing if the step is too large.
 */
function goBack(steps: number): void {
  const { index } = currentEntry();
  history.go(-steps);
  if (steps === 1) return;
  setTimeout(() => {
    if (currentEntry().index === index) goBack(Math.floor(steps / 2));
  }, STEP_TIME);
}

function addSpareEntry(address?: string): void {
  // `current` can be old: coming back from another website causes no `popstate` event in Safari.
  const { spareEntries, index } = currentEntry();
  current = { spareEntries: spareEntries + 1, index: index + 1 };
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
  return current.index <= before.index;
}

function currentEntry(): HistoryEntry {
  return { spareEntries: 0, index: 0, ...(history.state as HistoryEntry | null) };
}
