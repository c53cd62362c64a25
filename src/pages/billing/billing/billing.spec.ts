/*
 * Checks that a bill which is due can be paid from its details page, and that one awaiting
 * verification can't.
 */
import { TestBed } from '@angular/core/testing';
import { samsBill } from '../../../testing/bill.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { BillingPage } from './billing.ts';

it.each([
  { state: 'Due', isPayable: true },
  { state: 'Pending Verification', isPayable: false },
])('shows a bill with status $state, payable: $isPayable', async ({ state, isPayable }) => {
  const family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  const page = await showPage(BillingPage, { Bill: { ...samsBill, IsPaid: state } });
  const element = page.nativeElement as HTMLElement;
  expect(element.querySelector('main')?.textContent).toContain('£25');
  // The click is optional because a bill that can't be paid may have no button. In that case no
  // page may have been opened.
  element.querySelector<HTMLElement>('.footer button')?.click();
  expect(family.opened).toEqual(isPayable ? [['BillPaymentPage', { Bill: samsBill }]] : []);
});
