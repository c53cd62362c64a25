/*
 * Opens the page with and without a subscription, and checks the text and what the button opens.
 * The same parameters must arrive unchanged at Monthlypay.
 */
import { TestBed } from '@angular/core/testing';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { MonthlySubscribeDetails } from './monthly-subscribe-details.ts';

const parameters = {
  PaymentObj: { TotalPayable: '34.00', Monthly: '24.00', extraCharge: '10.00' },
  Session: { $key: 'squad' },
  Sessions: [{ MonthKey: 'Mar-2027', MemberKey: 'mia' }],
  Description: 'Squad',
};

it.each([
  {
    when: 'another page has passed a subscription',
    given: parameters,
    shows: /One-time.*£34\.00.*extra fees: 10\.00.*Monthly.*£24\.00.*Terms of use/s,
    opens: [['Monthlypay', parameters]],
  },
  { when: 'a menu has opened the page', given: {}, shows: /Nothing to pay/, opens: [] },
])('shows what there is to pay when $when', async ({ given, shows, opens }) => {
  const family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // Merged before the page opens, so that its first read of the club finds the terms.
  family.database.records.merge('ParentClub/Type2/pc', { TermUrl: 'https://club.example/terms' });
  const page = await showPage(MonthlySubscribeDetails, given);
  const element = page.nativeElement as HTMLElement;
  expect(element.textContent).toMatch(shows);
  // Without a subscription there may be no button to press, and nothing may open.
  element.querySelector<HTMLButtonElement>('.footer button')?.click();
  expect(family.opened).toEqual(opens);
});
