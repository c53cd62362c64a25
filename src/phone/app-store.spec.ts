import { storePage } from './app-store.ts';

it.each([
  { platform: 'android', identifier: 'example.club', page: 'market://details?id=example.club' },
  { platform: 'ios', identifier: 'id12345', page: 'itms-apps://apps.apple.com/app/id12345' },
  { platform: undefined, identifier: 'id12345', page: 'https://apps.apple.com/app/id12345' },
  { platform: 'ios', identifier: 'https://store.example/a', page: 'https://store.example/a' },
] as const)('finds $identifier on $platform at $page', ({ platform, identifier, page }) => {
  expect(storePage(identifier, platform)).toBe(page);
});
