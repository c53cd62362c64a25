/*
 * Renders the amount widget once per table row and compares its whole text, so stray whitespace in
 * the template would count as a difference. A row pairs a raw amount, which may be text, a number,
 * an exact sum or missing, with the text expected for it.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type AnyAmount, exactSum } from '../../club/money/money.ts';
import { ClubCurrency } from '../../club/parent-club/currency.ts';
import { Amount } from './amount.ts';

// Two rows pin down rounding to two decimals: 999.999 carries over to 1,000.00, and 0.125 + 12 =
// 12.125 goes up to 12.13. Missing amounts expect no text, not even the currency symbol.
it.each<{ amount: AnyAmount; asStored?: boolean; shown: string }>([
  { amount: '84', shown: '£84.00' },
  { amount: 0, shown: '£0.00' },
  { amount: 1234.5, shown: '£1,234.50' },
  { amount: '1234567', shown: '£1,234,567.00' },
  { amount: 999.999, shown: '£1,000.00' },
  { amount: exactSum([0.125, 12]), shown: '£12.13' },
  { amount: 0, asStored: true, shown: '£0' },
  { amount: 'Free', shown: '£Free' },
  { amount: undefined, shown: '' },
  { amount: null, asStored: true, shown: '' },
])('shows $amount as "$shown"', async ({ amount, asStored = false, shown }) => {
  const current = signal({ CurrencySymbol: '£', CurrencyCode: 'GBP' });
  TestBed.configureTestingModule({
    providers: [{ provide: ClubCurrency, useValue: { current } }],
  });
  const widget = TestBed.createComponent(Amount);
  widget.componentRef.setInput('of', amount);
  widget.componentRef.setInput('asStored', asStored);
  await widget.whenStable();
  expect((widget.nativeElement as HTMLElement).textContent).toBe(shown);
});
