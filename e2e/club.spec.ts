/*
 * Walks through the pages that a member reaches from the Club tab and the app's menu: places,
 * terms, partners and videos. The club's menu moves by itself, so the tests open its entries
 * through `choose`, which repeats until the wanted page is there. The terms and the partner's page
 * appear in a frame on top of the app, and the tests look inside it.
 */
import { expect, type Locator, type Page } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

/**
 * Chooses an entry of the club's menu. The menu opens and closes by itself, so finding the entry and
 * tapping it must be one step.
 */
async function choose(page: Page, name: string, opened: Locator): Promise<void> {
  // `evaluateAll` finds and clicks within one call in the page, so the menu can't close in
  // between. Unlike a normal click, it doesn't wait: with no match it clicks nothing and returns
  // 0.
  const tap = (button: string) =>
    page
      .locator('club-vanue')
      .getByRole('button', { name: button })
      .evaluateAll((buttons) => {
        for (const found of buttons as HTMLElement[]) found.click();
        return buttons.length;
      });
  await expect(async () => {
    if (await opened.isVisible()) return;
    const tapped = await tap(name);
    if (!tapped) await tap('Club menu');
    // With the menu closed, the first round taps 0 entries, opens the menu and fails here on
    // purpose, so `toPass` starts another round. Once that one taps 1 entry, it goes on to wait
    // for the page.
    expect(tapped).toBe(1);
    await expect(opened).toBeVisible();
  }).toPass();
}

test('a member finds where the club plays', async ({ page }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Club', exact: true }).click();
  const locations = page.locator('club-location');
  await choose(page, 'Where we play', locations);
  const venues = locations.getByRole('listitem');
  await expect(venues).toHaveText(['Riverside', 'Park Lane', 'Meadow Pitches']);
  // The platform has found the position of Park Lane, but not of Meadow Pitches.
  await expect(venues.filter({ has: page.locator('img') })).toHaveCount(2);
  await page.getByRole('button', { name: 'Back' }).click();
  await choose(page, 'Book a court', page.getByRole('tab', { name: 'Courts', selected: true }));
});

test('a member reads about the club, its terms, and what its partners offer', async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'About Us' }).click();
  await page.getByRole('button', { name: 'Terms & Conditions' }).click();
  // A frame locator is resolved at each use, so this one also finds the partner's page after the
  // terms are closed.
  const webPage = page.frameLocator('dialog iframe');
  await expect(webPage.getByRole('heading', { name: 'Club terms' })).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();

  await page.getByRole('tab', { name: 'Club', exact: true }).click();
  await choose(page, 'Our partners', page.locator('club-partners'));
  await page.getByRole('button', { name: 'Racket & String' }).click();
  await expect(webPage.getByRole('heading', { name: 'For QRN members' })).toBeVisible();
});

test("a member watches the club's videos", async ({ page }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Club', exact: true }).click();
  const videos = page.locator('club-videomenueslisting');
  await choose(page, 'Videos', videos);
  await expect(videos.locator('iframe')).toHaveAttribute('title', 'Warm up in two minutes');
  await videos.getByRole('button', { name: 'How to choose a racket' }).click();

  const viewer = page.locator('club-showvideofromlist');
  const player = viewer.frameLocator('iframe');
  await player.getByRole('button', { name: 'Play' }).click();
  const next = viewer.getByRole('button', { name: 'More videos' }).first();
  await expect(next).toBeInViewport({ ratio: 1 }); // a click during the page's slide would swipe
  await next.click();
  await expect(viewer.locator('iframe')).toHaveAttribute('title', 'Warm up in two minutes');
  await viewer.getByRole('button', { name: 'Back' }).click();
  await expect(viewer).toBeHidden();
});
