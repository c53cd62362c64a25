import { expect } from '@playwright/test';
import { demoKeys } from '../local-platform/demo-club/keys.ts';
import { swipeBack } from './swipe-back.ts';
import { test } from './test.ts';
import { expectToast, recordToasts } from './toasts.ts';

test('a new member signs up, sees the walkthrough and stays signed in', async ({ page }) => {
  await recordToasts(page);
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign Up' }).click();
  const form = page.locator('club-registration');
  await form.getByLabel('Select Type').selectOption('Club Member');
  await form.getByLabel('Venue').selectOption('Park Lane');
  await form.getByLabel('First Name').fill('Ann');
  await form.getByLabel('Last Name').fill('Lee');
  await form.getByLabel('Email').fill('parent@club.example');
  await form.getByRole('textbox', { name: 'Password' }).fill('a new secret');
  await form.getByRole('textbox', { name: 'Password' }).press('Enter');
  await form.getByLabel('Medical Condition').fill('none');
  await form.getByLabel('I accept the').check();
  await form.getByRole('button', { name: 'Sign Up' }).click();

  // The form goes back to its first slide, where the error is.
  await expect(form.getByLabel('Email')).toBeFocused();
  await expect(form.getByLabel('Email')).toBeInViewport();
  await expectToast(page, 'Email id is already present');
  await form.getByLabel('Email').fill('ann@club.example');
  await form.getByRole('button', { name: 'Continue' }).click();
  await form.getByRole('button', { name: 'Sign Up' }).click();

  await page.getByRole('button', { name: 'Next' }).first().click();
  await expect(page.getByRole('heading', { name: 'Find a session' })).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('ArrowRight');
  await page.getByRole('button', { name: 'Get started' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

  await page.goto('/mailbox');
  await expect(page.getByText('ann@club.example, office@qrn.example')).toBeVisible();
});

test('going back from the second step of the sign-up keeps what was typed', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign Up' }).click();
  const form = page.locator('club-registration');
  const firstName = form.getByLabel('First Name');
  // The page has finished sliding in.
  await expect(form.getByRole('heading').first()).toBeFocused();
  await firstName.fill('Ann');
  for (const goBack of [() => page.goBack(), () => swipeBack(page)]) {
    await form.getByRole('button', { name: 'Continue' }).click();
    await expect(form.getByLabel('Medical Condition')).toBeInViewport({ ratio: 1 });
    await goBack();
    await expect(firstName).toBeInViewport({ ratio: 1 });
    await expect(firstName).toHaveValue('Ann');
  }
  await page.goBack();
  await expect(form).toHaveCount(0);
});

test("the sign-up continues while the phone's keyboard closes", async ({ page }) => {
  const { width, height } = page.viewportSize()!;
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign Up' }).click();
  const form = page.locator('club-registration');
  await expect(form.getByRole('heading').first()).toBeFocused();
  await page.setViewportSize({ width, height: height - 240 });
  await form.getByRole('button', { name: 'Continue' }).click();
  await page.setViewportSize({ width, height });
  await expect(form.getByLabel('Medical Condition')).toBeInViewport({ ratio: 1 });
});

test('a club can choose a shorter sign-up form', async ({ page, platform }) => {
  platform.database.write(`ParentClub/Type2/${demoKeys.parentClub}/SignupFlow`, 2);
  await page.goto('/');
  await expect(page.getByText('Powered by')).toBeVisible();
  await page.getByRole('button', { name: 'Sign Up' }).click();
  const form = page.locator('club-signupflow2');
  await form.getByLabel('First Name').fill('Ann');
  await form.getByLabel('Last Name').fill('Lee');
  await form.getByLabel('Email').fill('ann@club.example');
  await form.getByRole('textbox', { name: 'Password' }).fill('a new secret');
  await form.getByLabel('I accept the').check();
  await form.getByRole('textbox', { name: 'Password' }).press('Enter');
  await page.getByRole('button', { name: 'Skip' }).first().click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('a member gets a new password by email and signs in with it', async ({ page }) => {
  await recordToasts(page);
  await page.goto('/');
  await page.getByRole('button', { name: 'Forgot Password?' }).click();
  const form = page.locator('club-forgot-password');
  await form.getByLabel('Email').fill('parent@club.example');
  await form.getByLabel('Email').press('Enter');
  await expectToast(page, 'A mail has been sent to you');

  await page.goto('/mailbox');
  const mail = await page.getByRole('article').textContent();
  const [, password = ''] = /password is\s+(\w{8})\s/.exec(mail ?? '') ?? [];

  await page.goto('/');
  await page.getByLabel('Email').fill('parent@club.example');
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Login' }).click();
  await page.getByRole('button', { name: 'Skip' }).first().click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});
