import { expect, type Page } from '@playwright/test';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

test.use({ hasTouch: true });

test('a member swipes between the tabs, and each keeps its scroll position', async ({ page }) => {
  await signIn(page);
  const farDown = page.getByRole('heading', { name: 'My Profile' });
  await farDown.scrollIntoViewIfNeeded();
  // These swipes start beside the home screen's cards and the courts, which scroll sideways too.
  const heading = (await farDown.boundingBox())!;
  const betweenCards = heading.y + heading.height / 2;
  const besideDate = 172;
  for (const [name, y = 300] of [
    ['Sessions', betweenCards],
    ['Courts'],
    ['Camps', besideDate],
    ['Events'],
    ['Club'],
  ] as const) {
    await swipeToTheNext(page, y);
    await expect(page.getByRole('tabpanel', { name })).toBeInViewport({ ratio: 1 });
    await expect(page.getByRole('tab', { name })).toHaveAttribute('aria-selected', 'true');
    // The tab bar scrolls too, for titles that didn't fit on the screen at first.
    await expect(page.getByRole('tab', { name })).toBeInViewport({ ratio: 1 });
  }
  await expect(farDown).not.toBeInViewport();
  await page.getByRole('tab', { name: 'Home' }).tap();
  await expect(farDown).toBeInViewport();
  expect(await scrollingContainers(page)).toEqual([]);

  // Browsers scroll like this to bring a control into view while its page is still sliding.
  const sections = page.locator('club-swipe-tabs > .sections');
  await sections.evaluate((element) => element.scrollBy(element.clientWidth, 0));
  await expect.poll(() => sections.evaluate(({ scrollLeft }) => scrollLeft)).toBe(0);
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
});

test('a swipe scrolls where the menu was closed a moment ago, but a second tap does nothing', async ({
  page,
}) => {
  await signIn(page);
  const session = page.getByRole('button', { name: /Badminton Club/ });
  const { x, y } = (await session.boundingBox())!;
  const [across, down] = [x + 20, y + 20];
  const menu = page.locator('ion-popover');
  const openMenu = async () => {
    await page.getByRole('button', { name: 'Menu' }).click();
    await expect(menu.getByRole('button', { name: 'Logout' })).toBeInViewport({ ratio: 1 });
    // Taps beside the menu only close it once it has opened.
    await expect(menu.locator('ion-backdrop')).not.toHaveCSS('pointer-events', 'none');
  };

  for (const pointer of [
    page.touchscreen.tap.bind(page.touchscreen),
    page.mouse.click.bind(page.mouse),
  ]) {
    await openMenu();
    await pointer(across, down);
    await pointer(across, down);
    await expect(menu).toHaveCount(0);
  }
  await openMenu();
  await page.touchscreen.tap(across, down);
  await swipeUp(page, across, down);
  await expect.poll(async () => (await session.boundingBox())?.y).toBeLessThan(y - 100);
});

test('a page that opens from a tab hides the tab bar', async ({ page }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Payments' }).click();
  await page.getByRole('button', { name: 'Paid', exact: true }).click();
  const payment = page.getByRole('button', { name: 'Mini Football (Leo)' });
  await payment.click();
  await expect(page).toHaveTitle('Paid Details · QRN');
  await expect(page.getByRole('button', { name: 'Menu' })).toHaveCount(1);
  await expect(page.getByRole('tab')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Home' })).toHaveCount(0);

  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveTitle('Payments · QRN');
  await expect(page.getByRole('tab', { name: 'Payments' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Home' })).toBeVisible();
  await expect(payment).toBeInViewport({ ratio: 1 });
});

/**
 * Elements that scroll and are also query containers. Safari, but not Chromium, scrolls them back to
 * the top when another page opens.
 */
function scrollingContainers(page: Page): Promise<string[]> {
  return page.locator('body *').evaluateAll((elements) =>
    elements
      .filter((element) => {
        const { containerType, overflowY } = getComputedStyle(element);
        return containerType !== 'normal' && ['auto', 'scroll'].includes(overflowY);
      })
      .map(({ localName }) => localName),
  );
}

/** As fast as a real swipe, which must move by one tab only. */
function swipeToTheNext(page: Page, y: number): Promise<void> {
  return swipe(page, (step) => ({ x: 350 - step * 20, y }));
}

function swipeUp(page: Page, x: number, y: number): Promise<void> {
  return swipe(page, (step) => ({ x, y: y - step * 20 }));
}

async function swipe(
  page: Page,
  pointAt: (step: number) => { readonly x: number; readonly y: number },
): Promise<void> {
  const phone = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', step?: number) =>
    phone.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: step === undefined ? [] : [pointAt(step)],
    });
  const touches = [touch('touchStart', 0)];
  for (let step = 1; step <= 15; step++) touches.push(touch('touchMove', step));
  await Promise.all([...touches, touch('touchEnd')]);
}
