import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, tap, toasts } from '../../../testing/screen.ts';
import { SubscriptiondetailsPage } from './subscriptiondetails.ts';

const cancelling = `DELETE ${clubSettings.production.nestURL}/qvkids/subscription/setup/one`;
const monthly = {
  ...{ QvkidsLoginSetupKey: 'setup', SubscriptionKey: 'one', SetupOptions: 1, Amount: 5 },
  ...{ EnrolledOnLocal: `${new Date(2024, 2, 1, 9).getTime()}`, EnrolledOnUTC: '1st' },
};

let family: PayingFamily;
let page: ComponentFixture<SubscriptiondetailsPage>;
let sent: readonly SentRequest[];

async function open(subscriptionDetails: object, answer?: unknown): Promise<void> {
  sent = mockRequests({ [cancelling]: answer });
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(SubscriptiondetailsPage, { subscriptionDetails });
}

const element = () => page.nativeElement as HTMLElement;

it.each([
  { kind: 'monthly', changes: {}, shows: /Monthly Amount: £5 Payment Date: 1st of every month/ },
  {
    kind: 'free yearly',
    changes: { SetupOptions: 2, Amount: 0, TrialInDays: 14 },
    shows: /Yearly Amount: Free Renewal Date: 15-03-2025 .* Date: 1-Mar-2024/,
  },
  { kind: 'strange', changes: { SetupOptions: 9 }, shows: /Amount: £5 Subscription Start Date:/ },
])('shows a $kind subscription', async ({ changes, shows }) => {
  await open({ ...monthly, ...changes });
  const words = [...element().querySelectorAll('dt, dd')].map(({ textContent }) =>
    textContent.trim(),
  );
  expect(words.join(' ')).toMatch(shows);
});

it.each([
  { answer: new Response(''), says: 'Subscription cancelled...' },
  { answer: new Response('Done'), says: 'Subscription cancelled...' },
  { answer: { data: true }, says: 'Subscription cancelled...' },
  { answer: { status: 500 }, says: 'Something went wrong...' },
  { answer: new Error('no connection'), says: 'Something went wrong...' },
])('says "$says" and goes back after the answer $answer', async ({ answer, says }) => {
  allowLoggedError('The subscription was not cancelled');
  await open(monthly, answer);
  const asks = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(false);
  await tap('Cancel');
  await enter('input', 'cancel');
  await tap('Confirm');
  expect(asks).not.toHaveBeenCalled();
  await enter('input', 'CANCEL');
  await tap('Confirm');
  expect([asks.mock.calls.length, sent]).toEqual([1, []]);

  asks.mockResolvedValue(true);
  await tap('Confirm');
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([cancelling]);
  expect([toasts(), family.opened]).toEqual([[says], [['back']]]);
});
