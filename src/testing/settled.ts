import type { ComponentFixture } from '@angular/core/testing';

/**
 * Waits until a page has what it reads, one thing after another, and shows it. It counts rounds and
 * not time, so that a busy machine changes nothing.
 */
export async function settled(page: ComponentFixture<unknown>): Promise<void> {
  for (let round = 0; round < 12; round++) {
    await new Promise((resolve) => setTimeout(resolve));
    await page.whenStable();
  }
}
