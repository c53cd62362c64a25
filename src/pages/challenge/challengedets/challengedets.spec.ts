/*
 * Tests how a parent sees and approves the levels of a child's challenge. `open` prepares one
 * answer for the GraphQL address, signs in and shows the page, and `approve` then goes through the
 * action sheet as a parent would. The two tests differ in that answer: a success must go back to
 * the previous page, and an error must leave this one open.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { CommonService } from '../../../services/common-service.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, textOf } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { ChallengeDets } from './challengedets.ts';

/**
 * All four levels share these details, so only `IsComplete` and `IsApproved` tell their states
 * apart.
 */
const byParent = { Id: '3', ApprovedBy: 'Parent', ApprovalType: 3 };
const level = { Points: 5, IsComplete: true, IsApproved: false, ApprovalDetails: byParent };
/**
 * Months count from 0, so 2 is March. Midday leaves hours on both sides before the day would
 * change.
 */
const noon = new Date(2024, 2, 5, 12);
/**
 * The completion times come in three forms: ISO text, milliseconds as text and milliseconds as a
 * number. The first two must show as the same date.
 */
const Challenge = {
  Id: 'rally',
  ChallengeName: 'Rally master',
  Levels: [
    {
      ...level,
      Id: 'one',
      LevelName: '10 strokes',
      IsApproved: true,
      CompletedOn: noon.toISOString(),
    },
    {
      ...level,
      Id: 'two',
      LevelName: '25 strokes',
      IsApproved: true,
      CompletedOn: `${noon.getTime()}`,
    },
    { ...level, Id: 'three', LevelName: '50 strokes', Points: 10, CompletedOn: noon.getTime() },
    { ...level, Id: 'four', LevelName: '99 strokes', IsComplete: false },
  ],
};

let family: PayingFamily;
let page: ComponentFixture<ChallengeDets>;
let sent: readonly SentRequest[];

async function open(answer: object): Promise<HTMLElement> {
  // The answer has to be in place before the page is shown. `sent` collects the requests for the
  // checks afterwards.
  sent = mockRequests({ [`POST ${clubSettings.graphqlURL}`]: answer });
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(ChallengeDets, { Challenge, MemberKey: 'mia' });
  return page.nativeElement as HTMLElement;
}

async function approve(element: HTMLElement): Promise<void> {
  const buttons = () => [...element.querySelectorAll<HTMLButtonElement>('main button:enabled')];
  // Exactly one enabled button means that only the level that waits for the parent can be tapped.
  expect(buttons()).toHaveLength(1);
  buttons()[0]!.click();
  await waitUntilStable(page);
  expect(element.querySelector('dialog h2')!.textContent.trim()).toBe('Approve 50 strokes');
  // Picks the first action of the sheet, which is 'approve' in the page's list.
  element.querySelector<HTMLElement>('dialog .action')!.click();
  await waitUntilStable(page);
}

it('approves the level that is waiting for the parent, and goes back', async () => {
  const element = await open({ data: { approveChallengeByParent: { Id: 'three' } } });
  const rows = [...element.querySelectorAll('main li')].map(textOf);
  // The third level has a completion time too, but it isn't approved, so its row must end without
  // a date.
  expect(rows).toEqual([
    '10 strokesApproved5 Pts 5-Mar-2024',
    '25 strokesApproved5 Pts 5-Mar-2024',
    '50 strokesPending Approval10 Pts',
    '99 strokesTo be done5 Pts',
  ]);
  await approve(element);
  // The child's key is sent as `userId`.
  expect(sent[0]!.body).toMatchObject({
    variables: { levelid: 'three', challengeid: 'rally', userId: 'mia' },
  });
  expect(document.querySelector('.toast')!.textContent).toBe('Level approved');
  expect(TestBed.inject(CommonService).category()).toBe('pendingchallenges');
  expect(family.opened).toEqual([['back']]);
});

it('stays open if the request fails', async () => {
  allowLoggedError("The level wasn't approved");
  // The failure is an `errors` list in the GraphQL answer, not a lost connection.
  await approve(await open({ errors: [{ message: 'Not yet' }] }));
  expect(document.querySelector('.toast')!.textContent).toBe('Approval failed');
  expect(family.opened).toEqual([]);
});
