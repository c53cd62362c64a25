/*
 * Drives the result page through taps and typed text, and checks what it sends, which toasts it
 * shows and where it navigates. Before each test, a new family signs in and the page opens with
 * two teams. The mock looks up `answers` when a request arrives, so a test can still change the
 * outcome after the page has opened.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { type GraphQLRequest, mockGraphQL } from '../../../testing/mock-graphql.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, tap, toasts } from '../../../testing/screen.ts';
import { PublishresultPage } from './publishresult.ts';

const team = (TeamName: string, ...names: string[]) => ({
  Id: `team-${TeamName}`,
  TeamName,
  Participants: names.map((FirstName) => ({ User: { FirstName, LastName: 'Hartley' } })),
});

let family: PayingFamily;
let page: ComponentFixture<PublishresultPage>;
let element: HTMLElement;
let answers: Record<string, unknown>;
let requests: readonly GraphQLRequest[];

beforeEach(async () => {
  answers = { publishResult: { ResultStatus: 1 } };
  requests = mockGraphQL(answers);
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // The teams arrive as b, A. The first test expects A's players first, so a page that kept the
  // input order would fail it.
  page = await showPage(PublishresultPage, {
    matchId: 'match',
    teams: [team('b', 'Ivo'), team('A', 'Sam', 'Priya')],
  });
  element = page.nativeElement as HTMLElement;
});

it('publishes the winner, the scores in the order of team names, and the comment', async () => {
  expect([...element.querySelectorAll('.winner')].map((one) => one.textContent.trim())).toEqual([
    'Sam Hartley, Priya Hartley',
    'Ivo Hartley',
  ]);
  // Without a winner, nothing is sent and the page stays open, so the test can carry on with the
  // same page.
  await tap('Publish');
  expect(toasts()).toEqual(['Please select the winner']);
  expect(requests).toEqual([]);

  await tap('Ivo');
  await tap('Add a set');
  await enter('Set 2, Sam', '4');
  await enter('textarea', 'Close!\nAgain?');
  await tap('Publish');
  // The details are grouped by team, not by set. Sam's team A comes first with 0 and the typed 4,
  // then the winning team b with 6 in both sets, which nobody typed. The line break in the comment
  // is sent as a backslash and an n.
  expect(requests).toEqual([
    {
      field: 'publishResult',
      variables: {
        resultInput: {
          CreatedBy: 'sam',
          PublishedBy: 'sam',
          MatchId: 'match',
          WinnerId: 'team-b',
          ResultStatus: 1,
          ResultDetails: '[0,4]:[6,6]',
          resultDescription: String.raw`Close!\nAgain?`,
        },
      },
    },
  ]);
  expect(toasts()).toEqual(['Result published successfully']);
  expect(family.opened).toEqual([['back', 2]]);
});

it('keeps everything that was entered if it fails', async () => {
  allowLoggedError("The result wasn't published");
  // Without an answer for this field, the mocked request fails.
  delete answers['publishResult'];
  await tap('Sam');
  await enter('textarea', 'Close!\nAgain?');
  await tap('Publish');
  expect(toasts()).toEqual(['Result publish failed']);
  expect(element.querySelector('textarea')!.value).toBe('Close!\nAgain?');
  // A second request equal to the first proves that the winner and scores were kept too, not just
  // the visible comment.
  await tap('Publish');
  expect(requests[1]).toEqual(requests[0]);
  expect(family.opened).toEqual([]);
});
