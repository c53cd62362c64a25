import { expect, type Page } from '@playwright/test';

interface Listening {
  /** What the app has told over the page since it was loaded. */
  told?: string[];
}

/** For a page that is about to be loaded, before the first `expectToast`. */
export async function recordToasts(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const told: string[] = [];
    (globalThis as Listening).told = told;
    new MutationObserver((changes) => {
      const added = changes.flatMap(({ addedNodes }) => [...addedNodes]);
      const toasts = added.filter((node) => node instanceof Element && node.matches('.toast'));
      told.push(...toasts.map(({ textContent }) => textContent ?? ''));
    }).observe(document, { childList: true, subtree: true });
  });
}

/** Waits until a toast has said it, which can have gone by then: a busy machine looks late. */
export async function expectToast(page: Page, words: string): Promise<void> {
  const toasts = () => page.evaluate(() => (globalThis as Listening).told?.join('\n'));
  await expect.poll(toasts).toContain(words);
}
