/*
 * Checks that the sample form shows its fields in a fixed order, passes on edits and makes no
 * request by itself.
 */
import { TestBed } from '@angular/core/testing';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { template } from './template.ts';

it('sends nothing automatically, and includes changes to the sample', async () => {
  const sent = mockRequests({});
  const page = TestBed.createComponent(template);
  await page.whenStable();
  const form = (page.nativeElement as HTMLElement).querySelector('form')!;
  const sample = Object.fromEntries(new FormData(form));
  expect(Object.keys(sample).join()).toBe(
    'TIMESTAMP,MERCHANT_ID,ACCOUNT,ORDER_ID,AMOUNT,CURRENCY,AUTO_SETTLE_FLAG,HPP_LANG,HPP_VERSION,HPP_POST_RESPONSE,CARD_PAYMENT_BUTTON,SHA1HASH',
  );
  // A SHA-1 hash in hexadecimal has 40 digits.
  expect(sample['SHA1HASH']).toMatch(/^[0-9a-f]{40}$/);

  // Skips the first text field, TIMESTAMP, to edit the second.
  const [, merchant] = form.querySelectorAll<HTMLInputElement>('[type=text]');
  merchant!.value = 'club';
  await page.whenStable();
  // Everything but the merchant stays the same, including the hash.
  expect(Object.fromEntries(new FormData(form))).toEqual({ ...sample, MERCHANT_ID: 'club' });
  expect(sent).toEqual([]);
});
