import type { Page } from '@playwright/test';

/** Swipes from the left edge of the screen. */
export async function swipeBack(page: Page): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...across: number[]) =>
    browser.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: across.map((x) => ({ x, y: 500 })),
    });
  await touch('touchStart', 5);
  for (let x = 25; x <= 325; x += 20) await touch('touchMove', x);
  await touch('touchEnd');
}
