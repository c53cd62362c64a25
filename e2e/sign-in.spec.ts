import { expect } from '@playwright/test';
import { families } from '../local-platform/demo-club/families.ts';
import { loginKey } from '../local-platform/demo-club/family-records.ts';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

test('a parent signs in, opens the menu and signs out', async ({ page }) => {
  await signIn(page);
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');

  await page.getByRole('button', { name: 'Menu' }).dblclick();
  await expect(page.getByText('parent@club.example')).toBeVisible();
  await page.getByRole('button', { name: 'Logout' }).click();
  await expect(page.getByLabel('Email')).toBeVisible();
  await page.reload();
  await expect(page.getByLabel('Email')).toBeVisible();
});

test('browser tabs share who is signed in', async ({ page, context }) => {
  await signIn(page);
  const other = await context.newPage();
  await other.goto('/');
  await expect(other.getByText('My Sessions')).toBeVisible();

  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Logout' }).click();
  await expect(other.getByLabel('Email')).toBeVisible();
  await expect(other.getByText('My Sessions')).toHaveCount(0);

  await page.getByLabel('Email').fill(families.becker.email);
  await page.getByRole('textbox', { name: 'Password' }).fill('demo1234');
  await page.getByRole('button', { name: 'Login' }).click();
  await other.getByRole('button', { name: 'Menu' }).click();
  await expect(other.getByText(families.becker.email)).toBeVisible();
});

test('a new member is asked once to accept the terms, and once to add the family', async ({
  page,
}) => {
  await signIn(page, 'new@club.example');
  const prompt = page.getByRole('dialog');
  await expect(prompt).toHaveAccessibleName('Club terms');
  await prompt.getByRole('button', { name: 'I agree' }).click();
  await expect(prompt).toHaveAccessibleName('Add Family');
  await page.keyboard.press('Escape');
  await expect(prompt).toHaveCount(0);

  await page.reload();
  await expect(page.getByRole('heading', { name: 'My Profile' })).toBeVisible();
  await expect(prompt).toHaveCount(0);
});

test('a parent from a camp can use the app as a member as soon as the club makes them one', async ({
  page,
  platform: { database },
}) => {
  const { parentClub, riverside, tomas } = demoKeys;
  const createMatch = page.getByRole('button', { name: 'Create Match' });
  await signIn(page, families.becker.email);
  await page.getByRole('tab', { name: 'Matches' }).click();
  await expect(page.getByRole('button', { name: 'Morning singles' })).toBeVisible();
  await expect(createMatch).toHaveCount(0);

  const campPath = `HolidayCampMember/${parentClub}/${tomas}`;
  database.write(`Member/${parentClub}/${riverside}/${tomas}`, database.read(campPath));
  database.write(campPath, null);
  database.merge(`User/Member/${parentClub}/${loginKey(families.becker)}`, {
    IsHolidayCampMember: null,
    UserInfo: { first: { ParentClubKey: parentClub, ClubKey: riverside, MemberKey: tomas } },
  });
  // The app starts again. For a moment, the old tabs are still there.
  await expect(page.getByRole('tab', { name: 'Home', selected: true })).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveCount(1);
  await page.getByRole('tab', { name: 'Matches' }).click();
  await expect(createMatch).toBeVisible();
});

test('an account that is deleted during the first visit stays deleted', async ({
  page,
  platform: { database },
}) => {
  const { parentClub, parkLane, helen } = demoKeys;
  const path = `Member/${parentClub}/${parkLane}/${helen}`;
  database.merge(path, { HasFirstTimeLoggodOn: null });
  await signIn(page, 'renewal@club.example');
  await expect.poll(() => database.read(`${path}/HasFirstTimeLoggodOn`)).toBe(false);
  database.write(path, null);
  await expectToast(page, "You've been signed out");
  expect(database.read(path)).toBeNull();
});

test('a member can scroll, open a page and go back with the keyboard', async ({ page }) => {
  await signIn(page);
  const home = page.getByRole('tabpanel', { name: 'Home' }).getByRole('main');
  await expect(home.getByRole('heading', { name: 'My Profile' })).toBeVisible();
  await page.keyboard.press('PageDown');
  await expect.poll(() => home.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(0);

  await page.getByRole('tab', { name: 'Home' }).press('ArrowRight');
  const list = page.locator('club-session-list');
  const row = list.getByRole('button', { name: 'Junior Tennis, Orange' });
  await row.press('Enter');
  await expect(page.getByRole('heading', { name: 'Junior Tennis, Orange' })).toBeFocused();
  await page.goBack();
  await expect(row).toBeFocused();
});

test("a link to a members' page asks everyone else to sign in first", async ({ page }) => {
  await page.goto('/#/sessionlist');
  await expect(page.getByLabel('Email')).toBeVisible();
  await page.goto('/#/termcondition');
  await expect(page.getByRole('heading', { name: 'Terms & Conditions' })).toBeVisible();

  await signIn(page);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.goto('/#/sessionlist');
  await expect(page.getByRole('heading', { name: 'Sessions', exact: true })).toBeVisible();
  await page.goto('/#/walkthrough');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('a member who opened a link can go back page by page', async ({ page }) => {
  await signIn(page);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.goto('/#/event-details');
  await page.locator('club-event-details li').getByRole('button', { name: 'Quiz' }).click();
  await page.getByRole('button', { name: 'TICKETS' }).click();
  // Going back only works once the page has finished sliding in.
  await expect(page.locator('club-ticketselection h1')).toBeFocused();
  await page.goBack();
  await expect(page.getByRole('button', { name: 'TICKETS' })).toBeVisible();
});

test('a member who comes from another website returns to it in one step', async ({ page }) => {
  await page.goto('/mailbox');
  await signIn(page);
  const sessions = page.getByRole('tab', { name: 'Sessions' });
  await sessions.click();
  await page.getByPlaceholder('Search Sessions').click();
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Home', selected: true })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/mailbox/);
  await page.goForward();
  await expect(sessions).toBeVisible();
});

test('pages open once a lost connection is back', async ({ page, platform }) => {
  const home = page.getByRole('tab', { name: 'Home', selected: true });
  const sessions = page.getByRole('tab', { name: 'Sessions' });
  const menu = page.getByRole('button', { name: 'Menu' });
  await signIn(page);
  await expect(page.getByText('My Sessions')).toBeVisible();
  platform.faults.set({ away: true });
  await menu.click();
  await expectToast(page, 'Please check your connection');
  await sessions.click();
  platform.faults.set({});
  // Chromium before version 156 remembers what it couldn't load. The app then reloads, which selects
  // the home tab, and the member taps again.
  const search = page.getByPlaceholder('Search Sessions');
  await expect(search.or(home)).toBeVisible();
  if (await home.isVisible()) await sessions.click();
  await expect(search).toBeVisible();
  const logout = page.getByRole('button', { name: 'Logout' });
  await menu.click();
  await expect(logout.or(home)).toBeVisible();
  if (await home.isVisible()) await menu.click();
  await expect(logout).toBeVisible();
});

test('the app signs in again after hours offline, even if the first attempts fail', async ({
  page,
  platform,
}) => {
  await signIn(page);
  await expect(page.getByText('My Sessions')).toBeVisible();
  await page.evaluate(letSignInExpire);
  // Long enough for the app to send its first reads before the expired token is refused.
  platform.faults.set({ delay: 500 });
  await page.route(/securetoken/, (renewal) => renewal.abort(), { times: 2 });
  await page.reload();
  await expect(page.getByText('My Sessions')).toBeVisible();
});

test('the app signs in again if the cloud has ended its sign-in and the member taps "Try again"', async ({
  page,
}) => {
  await page.clock.install();
  await signIn(page);
  await expect(page.getByText('My Sessions')).toBeVisible();
  await page.route(/securetoken/, (route) =>
    route.fulfill({ status: 400, json: { error: { code: 400, message: 'USER_NOT_FOUND' } } }),
  );
  await page.clock.fastForward('02:00:00');
  await page.getByRole('tab', { name: 'Sessions' }).click();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('button', { name: /^Junior Tennis, Orange/ })).toBeVisible();
});

/** Runs in the page, where the SDK stores the token of a sign-in. Makes that token expire. */
function letSignInExpire(): void {
  const key = Object.keys(localStorage).find((name) => name.startsWith('firebase:authUser'))!;
  const user = JSON.parse(localStorage.getItem(key)!);
  const accessToken = `e30.${btoa('{"iat":1,"exp":2}')}.`;
  Object.assign(user.stsTokenManager, { accessToken, expirationTime: 2 });
  localStorage.setItem(key, JSON.stringify(user));
}
