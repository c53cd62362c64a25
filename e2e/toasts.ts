import { expect, type Page } from '@playwright/test';

interface RecordedToasts {
  /** The texts of all toasts since the page was loaded. */
  toastTexts?: string[];
}

/** Call this before the page loads. `expectToast` needs it. */
export async function recordToasts(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const toastTexts: string[] = [];
    (globalThis as RecordedToasts).toastTexts = toastTexts;
    new MutationObserver((changes) => {
      const added = changes.flatMap(({ addedNodes }) => [...addedNodes]);
      const toasts = added.filter((node) => node instanceof Element && node.matches('.toast'));
      toastTexts.push(...toasts.map(({ textContent }) => textContent ?? ''));
    }).observe(document, { childList: true, subtree: true });
  });
}

/** Also finds toasts that have already closed. On a busy machine, the test can be late. */
export async function expectToast(page: Page, text: string): Promise<void> {
  const toasts = () => page.evaluate(() => (globalThis as RecordedToasts).toastTexts?.join('\n'));
  await expect.poll(toasts).toContain(text);
}
