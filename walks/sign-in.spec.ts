/*
 * Fills in the sign-in form on the start page, skips what comes after it, and expects to arrive at
 * the selected Home tab.
 */
import { expect } from '@playwright/test';
import { walk } from './walk.ts';

walk('a parent signs in and finds the club', async ({ page }) => {
  await page.goto('/');
  await page.getByLabel('Email').fill('parent@club.example');
  await page.getByLabel('Password').fill('demo1234');
  await page.getByRole('button', { name: 'Login' }).click();
  await page.getByRole('button', { name: 'Skip' }).first().click();
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
});
