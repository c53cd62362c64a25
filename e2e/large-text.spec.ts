/*
 * Opens the app on a 320 by 568 screen with the root font size doubled and looks for content that
 * sticks out or can't be reached. The long venue name and the style must be in place before
 * sign-in, because the pages are measured as they load. Tabs are checked for sideways overflow
 * first, then two booking pages for their scrolling.
 */
import { expect } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { chooseDay } from './days.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

test.use({ viewport: { width: 320, height: 568 } });

test('pages stay readable with double-sized text on a small phone', async ({ page, platform }) => {
  const venue = `Club/Type2/${demoKeys.parentClub}/${demoKeys.riverside}/ClubName`;
  // Seven repeats give 63 letters without a space, so the name has no ordinary place to wrap.
  platform.database.write(venue, 'Riverside'.repeat(7));
  // An init script runs again on each page load, so the large text survives a navigation.
  await page.addInitScript(() =>
    addEventListener('DOMContentLoaded', () => {
      document.documentElement.style.fontSize = '200%';
    }),
  );
  await signIn(page);
  for (const [tab, words] of [
    ['Home', 'Anastasia-Rosalind Hartley-Featherstonehaugh'],
    ['Coaches', 'Konstantin-Alexander'],
    ['Matches', 'Tennis: Singles'],
    ['Family', 'Coming Soon'],
    ['Sessions', 'Junior Tennis, Orange'],
  ] as const) {
    await page.getByRole('tab', { name: tab, exact: true }).click();
    const content = page.getByRole('tabpanel', { name: tab }).getByRole('main');
    // An empty page has no overflow either, so the words must be there before the width is
    // measured.
    await expect(content.getByText(words).first()).toBeAttached();
    const beyondEdge = () => content.evaluate((main) => main.scrollWidth - main.clientWidth);
    // Zero means that nothing is wider than the visible area. The tab's name is passed as the
    // message, to tell which page failed.
    await expect.poll(beyondEdge, tab).toBe(0);
  }

  // The header and the footer leave no room for the content, so the whole page scrolls. Only a single
  // button stays in view.
  await page.getByRole('tab', { name: 'Courts', exact: true }).click();
  await chooseDay(page);
  await page.locator('club-slot-table').getByRole('button', { name: '£' }).first().click();
  await expect(page.getByRole('button', { name: 'Continue' })).toBeInViewport({ ratio: 1 });
  await page.getByRole('tab', { name: 'Sessions', exact: true }).click();
  await page.getByRole('button', { name: 'Junior Tennis, Orange', exact: true }).click();
  const session = page.locator('club-enrole-in-session');
  await session.getByRole('radio', { name: 'Sam Hartley' }).check();
  const main = session.getByRole('main');
  // Equal heights mean that this element doesn't scroll by itself and leaves the scrolling to the
  // page.
  await expect.poll(() => main.evaluate((all) => all.scrollHeight - all.clientHeight)).toBe(0);
  await session.getByRole('button', { name: 'Enrol Now' }).click();
  await expect(page.getByRole('alertdialog')).toBeVisible();
});
