/*
 * Checks how the app copes when its scripts can no longer be loaded, as after an update on the
 * server. Each test starts signed in on the Sessions tab, breaks script requests with Playwright
 * routes and then taps a session, which needs another script. A selected Home tab is the sign of a
 * reload, while a selected Sessions tab shows that the app stayed where it was.
 */
import { expect, type Page } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

const session = (page: Page) => page.getByRole('button', { name: /^Junior Tennis, Orange/ });
const home = (page: Page) => page.getByRole('tab', { name: 'Home', selected: true });

/** Replaces the app on the server. The old scripts are gone, and the start page names new ones. */
async function updateApp(page: Page): Promise<void> {
  let hasReloaded = false;
  await page.route(/\.js$/, (route) =>
    hasReloaded ? route.continue() : route.fulfill({ status: 404 }),
  );
  // This address answers in two ways. A fetch from the running app gets a page that names
  // main-NEW.js, while a real navigation sets `hasReloaded`, which also lets the scripts through
  // so that the reloaded app can start.
  await page.route(page.url(), (route) => {
    hasReloaded = route.request().isNavigationRequest();
    return hasReloaded
      ? route.continue()
      : route.fulfill({ body: '<body><script src="main-NEW.js"></script>' });
  });
}

test.beforeEach(async ({ page }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Sessions' }).click();
  await expect(session(page)).toBeVisible();
});

test('an outdated app reloads by itself', async ({ page }) => {
  await updateApp(page);
  // The app may already reload before the tap, because it also loads code in the background.
  void session(page)
    .click()
    .catch(() => undefined);
  await expect(home(page)).toBeVisible();
});

test('an outdated app asks before it reloads if the member has typed something', async ({
  page,
}) => {
  await page.getByPlaceholder('Search Sessions').fill('orange');
  await updateApp(page);
  await session(page).click();
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(home(page)).toBeVisible();
});

test('an up-to-date app shows an error if a file is missing', async ({ page }) => {
  // The start page isn't replaced here, so it still names the scripts that the app is running.
  await page.route(/\.js$/, (route) => route.fulfill({ status: 404 }));
  await session(page).click();
  await expect(page.getByText("We couldn't load this page.")).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Sessions', selected: true })).toBeVisible();
});

test('the app reloads once for a file that the browser refuses to load again, and then offers to', async ({
  page,
}) => {
  // Looks into each chunk for the page's element name, because the file names don't tell. The
  // route outlives the reload, so the second tap fails as well and has to end at the button, not
  // in a reload loop.
  await page.route(/chunk-.*js$/, async (route) => {
    const isNeeded =
      route.request().resourceType() === 'script' &&
      (await (await route.fetch()).text()).includes('club-enrole-in-session');
    await (isNeeded ? route.abort() : route.fallback());
  });
  await session(page).click();
  await expect(home(page)).toBeVisible();
  await page.getByRole('tab', { name: 'Sessions' }).click();
  await session(page).click();
  await expect(page.getByRole('button', { name: 'Reload' })).toBeVisible();
  await expect(session(page)).toBeVisible();
});
