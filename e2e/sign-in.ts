import type { Page } from '@playwright/test';
import { recordToasts } from './toasts.ts';

/** Signs in someone from the demo club and skips the walkthrough, which new phones show first. */
export async function signIn(page: Page, email = 'parent@club.example'): Promise<void> {
  await recordToasts(page);
  await page.goto('/');
  await page.getByLabel('Email').fill(email);
  await page.getByRole('textbox', { name: 'Password' }).fill('demo1234');
  await page.getByRole('button', { name: 'Login' }).click();
  await page.getByRole('button', { name: 'Skip' }).first().click();
}
