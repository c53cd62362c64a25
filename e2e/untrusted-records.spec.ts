import { expect, type Page } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

const { parentClub, riverside, ben } = demoKeys;
const orangeSession = `Session/${parentClub}/${riverside}/${ben}/Group/-DemoSession01Orange`;

/** Serves a page at any https address. */
const serveWeb = (page: Page, body: string) =>
  page.route('https://**/*', (route) => route.fulfill({ contentType: 'text/html', body }));

test("a coach's comment can't cover the app with a false form, or replace the app", async ({
  page,
  platform,
}) => {
  const host = 'members.club.example.sign-in.elsewhere.example';
  platform.database.merge(orangeSession, {
    Comments:
      `Bring <b>water</b>. <a href="https://${host}/" target="_top">Directions</a>` +
      '<div class="loader"><dialog open class="in-app-browser">Sign in again</dialog></div>',
  });
  await serveWeb(page, 'How to find us');
  await signIn(page);
  await page.getByRole('tab', { name: 'Sessions' }).click();
  await page.getByPlaceholder('Search Sessions').fill('junior tennis, orange');
  await page.locator('club-session-list').getByText('Junior Tennis, Orange').click();
  // The link can only be clicked if nothing covers it.
  await page.getByRole('link', { name: 'Directions' }).click();

  const browser = page.getByRole('dialog', { name: host });
  await expect(browser.locator('iframe').contentFrame().getByText('How to find us')).toBeVisible();
  // The host is too long for the phone. Its end says whose page it is, so that has to show.
  const link = await browser.getByRole('link').boundingBox();
  const text = await browser.getByText(host).boundingBox();
  expect(text!.width).toBeGreaterThan(link!.width);
  expect(text!.x + text!.width).toBeCloseTo(link!.x + link!.width);
});

test("a coach's comment fits on a phone, even with a wide table and picture", async ({
  page,
  platform,
}) => {
  const days = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];
  const cells = days.map((day) => `<td>${day}</td>`).join('');
  platform.database.merge(orangeSession, {
    Comments:
      `<table cellpadding="15"><tr>${cells}</tr></table>` +
      '<img src="assets/imgs/renew.png" width="900" height="672" alt="The courts">',
  });
  await signIn(page);
  await page.getByRole('tab', { name: 'Sessions' }).click();
  await page.locator('club-session-list').getByText('Junior Tennis, Orange').click();

  const picture = await page.getByRole('img', { name: 'The courts' }).boundingBox();
  expect(picture!.width).toBeLessThan(390);
  expect(picture!.width / picture!.height).toBeCloseTo(900 / 672, 1);
  const lastDay = page.getByRole('cell', { name: 'Saturday' });
  await expect(lastDay).not.toBeInViewport();
  await page.getByRole('cell', { name: 'Monday' }).hover();
  await page.mouse.wheel(1000, 0);
  await expect(lastDay).toBeInViewport({ ratio: 1 });
});

test("a video can't replace the app with another website", async ({ page, platform }) => {
  const [key] = Object.keys(platform.database.read(`Videos/${parentClub}`) as object);
  const VideoURL = 'https://videos.example/1';
  platform.database.merge(`Videos/${parentClub}/${key}`, { VideoURL });
  await serveWeb(
    page,
    `<button onclick="try { top.location = '/sign-in' } catch { textContent = 'Blocked' }">Play</button>`,
  );
  await signIn(page);
  const frame = page.locator(`iframe[src="${VideoURL}"]`);
  await frame.scrollIntoViewIfNeeded(); // it loads when it's near the screen
  const player = frame.contentFrame();
  await player.getByRole('button', { name: 'Play' }).click();
  await expect(player.getByRole('button', { name: 'Blocked' })).toBeVisible();
});
