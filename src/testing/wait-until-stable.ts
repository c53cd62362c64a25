/**
 * Waits until a page has loaded its code and data and has shown them, also if one read depends on
 * another. It counts frames and tasks instead of time, so it works on a busy machine too.
 */
export async function waitUntilStable(page: { whenStable(): Promise<unknown> }): Promise<void> {
  for (let frame = 0; frame < 3; frame++) {
    await vi.dynamicImportSettled();
    await new Promise((painted) => requestAnimationFrame(painted));
    for (let task = 0; task < 4; task++) {
      await new Promise((resolve) => setTimeout(resolve));
      await page.whenStable();
    }
  }
}
