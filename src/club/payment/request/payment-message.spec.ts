/*
 * Checks that the suggested message uses the pound until a currency has been saved to the phone,
 * and that currency from then on.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { ClubCurrency, currencyPath } from '../../parent-club/currency.ts';
import { injectPaymentMessage } from './payment-message.ts';

it("suggests a message with the date and the club's currency", async () => {
  // Fakes only `Date`, so real timers keep running. Months count from 0, which makes 2 March.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 2, 5) });
  const euro = { CurrencySymbol: '€', CurrencyCode: 'EUR' };
  const database = new MemoryDatabase();
  database.records.write(currencyPath('pc'), { one: euro });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  const message = TestBed.runInInjectionContext(injectPaymentMessage);
  expect(message('BACS', '45.00')).toBe('BACS Payment made on 5-Mar-2027: £45.00');
  // The function made before this save must pick up the euro without being injected again.
  await lastValueFrom(TestBed.inject(ClubCurrency).saveToPhone('pc'));
  expect(message('BACS', '45.00')).toBe('BACS Payment made on 5-Mar-2027: €45.00');
});
