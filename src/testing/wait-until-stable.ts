/**
 * Waits until a page has what it reads, one thing after another, and shows it. It counts pictures
 * and turns, not time, so that a busy machine changes nothing. Code that is on its way is waited for.
 */
export async function waitUntilStable(page: { whenStable(): Promise<unknown> }): Promise<void> {
  for (let picture = 0; picture < 3; picture++) {
    await vi.dynamicImportSettled();
    await new Promise((drawn) => requestAnimationFrame(drawn));
    for (let turn = 0; turn < 4; turn++) {
      await new Promise((resolve) => setTimeout(resolve));
      await page.whenStable();
    }
  }
}
