/*
 * Books and cancels a court, lets two people compete for one slot, and checks how the table of
 * slots scrolls and takes the arrow keys. The tests of booking rely on `openCourts`, which signs
 * in and picks a day, and on `slots`, which finds the table's buttons. They take the court, time
 * and price from the buttons' labels instead of fixed values, because the day on offer changes.
 */
import { expect, type Page } from '@playwright/test';
import { payByCard } from './card-page.ts';
import { chooseDay } from './days.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';
import { expectToast } from './toasts.ts';

// Members also book from abroad. The platform stores their bookings under times in its own zone.
test.use({ timezoneId: 'Europe/Madrid' });

/** Without a day, opens the courts on the last one. Bookings for that day can still be cancelled. */
async function openCourts(page: Page, email?: string, day?: string): Promise<string> {
  await signIn(page, email);
  await page.getByRole('tab', { name: 'Courts' }).click();
  return chooseDay(page, day);
}

const slots = (page: Page) => page.locator('club-slot-table').getByRole('button');

test('a member pays for a court by card, finds it in the history and cancels it', async ({
  page,
}) => {
  const day = await openCourts(page);
  const slot = slots(page).filter({ hasText: '£' }).first();
  // The label holds court, time and price in this order, joined by a comma and a space. The steps
  // below need the parts separately: the court and time to recognise the booking, the price to
  // press the right Pay button.
  const [court, time, price] = (await slot.getAttribute('aria-label'))!.split(', ');
  const dayAndTime = `${time} (${day})`;
  await slot.click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.getByText(dayAndTime)).toBeVisible();
  await page.getByRole('button', { name: `Pay ${price}`, exact: true }).click();
  const booking = page.getByRole('list', { name: 'Your booking' });
  await expect(booking).toHaveText(`${dayAndTime} ${court}`);
  await page
    .locator('club-pay-screen')
    .getByRole('button', { name: `Pay ${price}` })
    .click();
  await payByCard(page, price!);
  await expectToast(page, 'Your court is booked.');

  await page.getByRole('tab', { name: 'Courts' }).click();
  await page.getByRole('button', { name: 'Booking History' }).click();
  // The test expects two digits for the day in the history. "Fri 5 Mar" loses its weekday here and
  // becomes "5 Mar", which `padStart(6, '0')` below turns into "05 Mar"; "15 Mar" already has six
  // characters and stays as it is.
  const date = day.split(' ').slice(1).join(' ');
  const inHistory = page
    .getByRole('button', { name: date.padStart(6, '0') })
    .filter({ hasText: court });
  // The app would take a click on the sheet at the same place for the end of a double tap.
  const atItsSide = { position: { x: 10, y: 10 } };
  await inHistory.click(atItsSide);
  // Safari would draw a frame around a button that gets the focus.
  await expect(page.getByRole('dialog')).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Cancel Booking' })).toBeFocused();
  await page.getByRole('button', { name: 'Keep booking' }).click();
  await inHistory.click(atItsSide);
  await page.getByRole('button', { name: 'Cancel Booking' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expectToast(page, 'Booking cancelled successfully');
  await expect(inHistory).toHaveCount(0);
});

test("a member can't choose a slot that someone else has just chosen", async ({
  page,
  browser,
  baseURL,
}) => {
  const day = await openCourts(page);
  const slot = slots(page).filter({ hasText: '£' }).first();
  // The other person isn't a member and pays a different price.
  const [name] = (await slot.getAttribute('aria-label'))!.split(', £');
  await slot.click();
  await expect(slot).toHaveAttribute('aria-pressed', 'true');

  const other = await browser.newPage({ baseURL });
  await openCourts(other, 'adult@club.example', day);
  const same = other.getByRole('button', { name });
  await same.click();
  await expectToast(other, 'Someone has already blocked this slot');
  await expect(same).toHaveAttribute('aria-pressed', 'false');

  await slot.click();
  await expect(slot).toHaveAttribute('aria-pressed', 'false');
  await same.click();
  await expect(same).toHaveAttribute('aria-pressed', 'true');
});

test('on a laptop, the courts also scroll from beside them, and never show beside the times', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1280, height: 700 });
  await openCourts(page);
  const courts = page.locator('club-court-grid').getByRole('main');
  const time = courts.getByRole('rowheader').nth(5);
  const { y } = (await time.boundingBox())!;
  // The pointer is at x = 20, left of the times, which start at 80, so the wheel turns beside the
  // table.
  await page.mouse.move(20, y);
  await page.mouse.wheel(100, 50);
  await expect.poll(() => courts.evaluate((area) => area.scrollLeft)).toBe(100);
  const left = 80; // in line with the filters above
  await expect.poll(() => time.boundingBox()).toMatchObject({ x: left, y: y - 50 });
  // Looks 1, 20 and 40 pixels to the left of the times, at x = 79, 60 and 40. A slot that has
  // scrolled past the times could show there if the header cells didn't cover the strip.
  const besideTimes = await page.evaluate(
    ([x, y]) => [1, 20, 40].map((more) => document.elementFromPoint(x! - more, y!)?.localName),
    [left, y + 10],
  );
  expect(besideTimes).toEqual(['th', 'th', 'th']);
  expect((await courts.boundingBox())!.width, 'the courts use the whole width').toBe(1280);
});

test('the arrow keys never move to a slot behind the headers or the times', async ({ page }) => {
  await signIn(page);
  await page.getByRole('tab', { name: 'Tables' }).click();
  await chooseDay(page);
  await slots(page).first().focus();
  // The focus first goes four steps right and down, then back. The way back heads towards the
  // headers and times, where a slot could end up behind them.
  for (const key of ['ArrowRight', 'ArrowDown', 'ArrowLeft', 'ArrowUp']) {
    for (let step = 1; step <= 4; step++) {
      await page.keyboard.press(key);
      const isInFront = await page.evaluate(() => {
        const slot = document.activeElement!;
        const { left, top } = slot.getBoundingClientRect();
        // The point lies 5 pixels inside the slot's top left corner, the part that a header or
        // time would cover first.
        return document.elementFromPoint(left + 5, top + 5) === slot;
      });
      expect(isInFront, `${key} ${step}`).toBe(true);
    }
  }
});
