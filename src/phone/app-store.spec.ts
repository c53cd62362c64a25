/*
 * Checks which address `storePageUrl` builds from a store identifier and a platform, or that it
 * returns undefined.
 */
import { storePageUrl } from './app-store.ts';

// Without a platform, an app's identifier leads to the store's website. Identifiers with a colon
// or slash count as addresses: store schemes stay as they are, and `javascript:` gives undefined.
it.each([
  { platform: 'android', identifier: 'example.club', page: 'market://details?id=example.club' },
  { platform: 'ios', identifier: 'id12345', page: 'itms-apps://apps.apple.com/app/id12345' },
  { platform: undefined, identifier: 'id12345', page: 'https://apps.apple.com/app/id12345' },
  { platform: 'ios', identifier: 'https://store.example/a', page: 'https://store.example/a' },
  { platform: 'ios', identifier: 'store.example/a', page: 'https://store.example/a' },
  { platform: 'android', identifier: 'market://search?q=a', page: 'market://search?q=a' },
  { platform: 'android', identifier: 'javascript:alert(1)', page: undefined },
  { platform: 'android', identifier: 'javascript://club.example/%0aalert(1)', page: undefined },
  { platform: 'android', identifier: '', page: undefined },
] as const)('opens "$identifier" on $platform at $page', ({ platform, identifier, page }) => {
  expect(storePageUrl(identifier, platform)).toBe(page);
});
