import { test as base } from '@playwright/test';
import { demoClub } from '../local-platform/demo-club/index.ts';
import { type RunningPlatform, startPlatform } from '../local-platform/server.ts';

/** Each test gets its own platform, with a fresh demo club. */
export const test = base.extend<{ platform: RunningPlatform }>({
  // Playwright reads the required fixtures from this pattern, so it can't be left out.
  platform: async ({}, use) => {
    const platform = await startPlatform({
      port: 0,
      appFolder: 'dist/local/browser',
      club: demoClub(new Date()),
    });
    await use(platform);
    await platform.close();
  },
  baseURL: ({ platform }, use) => use(platform.origin),
  page: async ({ page }, use) => {
    await use(page);
    // The app loads code in the background. A route that is still fetching it would fail the test.
    await page.unrouteAll({ behavior: 'wait' });
  },
});
