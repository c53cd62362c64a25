import { expect } from '@playwright/test';
import { payByCard } from './card-page.ts';
import { signIn } from './sign-in.ts';
import { test } from './test.ts';

for (const { script, button } of [
  { script: 'main', button: 'Reload' },
  { script: 'polyfills', button: 'Try again' },
]) {
  test(`the app offers "${button}" if the download of its ${script} script fails`, async ({
    page,
  }) => {
    await page.route(new RegExp(`/${script}-`), (route) => route.abort(), { times: 1 });
    await page.goto('/');
    await page.getByRole('button', { name: button }).click();
    await expect(page.getByLabel('Email')).toBeVisible();
  });
}

test('members can sign in and pay if the browser blocks all storage', async ({ page }) => {
  await page.addInitScript(() => {
    for (const storage of ['localStorage', 'sessionStorage', 'indexedDB']) {
      Object.defineProperty(window, storage, {
        get: () => {
          throw new DOMException('Access is denied for this document.', 'SecurityError');
        },
      });
    }
  });
  await signIn(page);
  const place = page.getByRole('button', { name: 'Mia Hartley Junior Tennis, Red' });
  await place.click();
  await page.getByRole('button', { name: 'Pay £75.60' }).click();
  await page.getByRole('checkbox', { name: 'Junior Tennis, Red Mia Hartley' }).check();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'UK Credit' }).click();
  await page.getByRole('button', { name: 'Pay £77.28' }).click();
  await payByCard(page, '£77.28');
  await expect(place).toContainText('Paid');
});
