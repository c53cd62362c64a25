import { test as base } from '@playwright/test';
import { demoClub } from '../local-platform/demo-club/index.ts';
import { type RunningPlatform, startPlatform } from '../local-platform/server.ts';

/** Each test has the whole club platform to itself, with the demo club as it begins. */
export const test = base.extend<{ platform: RunningPlatform }>({
  // Playwright reads the wanted fixtures from this pattern.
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
});
