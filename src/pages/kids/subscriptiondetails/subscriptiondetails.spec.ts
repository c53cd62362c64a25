/*
 * Opens the details page with a given subscription and checks the texts it shows and the way it
 * cancels. `open` takes the answer to the cancelling request, which the display tests leave out
 * because they send none.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, tap, toasts } from '../../../testing/screen.ts';
import { SubscriptiondetailsPage } from './subscriptiondetails.ts';

/**
 * Ends in the `SubscriptionKey`, 'one', and not in the `QvkidsLoginSetupKey`.
 */
const cancelling = `DELETE ${clubSettings.nestURL}/qvkids/subscription/setup/one`;
/**
 * `EnrolledOnLocal` is a time in milliseconds, written as text. Months count from 0 in `Date`, so
 * this is 1 March 2024 at 9:00.
 */
const monthly = {
  QvkidsLoginSetupKey: 'setup',
  SubscriptionKey: 'one',
  SetupOptions: 1,
  Amount: 5,
  EnrolledOnLocal: `${new Date(2024, 2, 1, 9).getTime()}`,
  EnrolledOnUTC: '1st',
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

// The free yearly case renews on 15 March 2025: one year after 1 March 2024, plus the 14 days of
// trial. An unknown option still shows its amount, but without a name in front.
it.each([
  { kind: 'monthly', changes: {}, text: /Monthly Amount: £5 Payment Date: 1st of every month/ },
  {
    kind: 'free yearly',
    changes: { SetupOptions: 2, Amount: 0, TrialInDays: 14 },
    text: /Yearly Amount: Free Renewal Date: 15-Mar-2025 .* Date: 1-Mar-2024/,
  },
  {
    kind: 'unknown',
    changes: { SetupOptions: 9 },
    text: /Amount: £5 Subscription Start Date:/,
  },
])('shows a $kind subscription', async ({ changes, text }) => {
  await open({ ...monthly, ...changes });
  const details = [...element().querySelectorAll('dt, dd')].map(({ textContent }) =>
    textContent.trim(),
  );
  expect(details.join(' ')).toMatch(text);
});

// An empty body and plain text both count as success, so the page mustn't depend on JSON in the
// answer.
it.each([
  { when: 'an empty response', response: new Response(''), toast: 'Subscription cancelled...' },
  { when: 'a text', response: new Response('Done'), toast: 'Subscription cancelled...' },
  { when: 'a success', response: { data: true }, toast: 'Subscription cancelled...' },
  { when: 'a refusal', response: { status: 500 }, toast: 'Something went wrong...' },
  { when: 'no response', response: new Error('no connection'), toast: 'Something went wrong...' },
])('shows "$toast" and goes back after $when', async ({ response, toast }) => {
  allowLoggedError("Couldn't cancel the subscription");
  await open(monthly, response);
  // The parent first answers no to the question, which must leave the subscription alone.
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(false);
  await tap('Cancel');
  // Small letters aren't accepted, so the question isn't even asked.
  await enter('input', 'cancel');
  await tap('Confirm');
  expect(confirm).not.toHaveBeenCalled();
  await enter('input', 'CANCEL');
  await tap('Confirm');
  // The question came up once, and nothing was sent after the no.
  expect([confirm.mock.calls.length, sent]).toEqual([1, []]);

  confirm.mockResolvedValue(true);
  await tap('Confirm');
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([cancelling]);
  // The page goes back after a failure as well as after a success.
  expect([toasts(), family.opened]).toEqual([[toast], [['back']]]);
});
