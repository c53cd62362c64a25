import { newConversation } from '../../src/club/help-desk/conversation.ts';
import type {
  HelpDeskRequest,
  HelpDeskResponse,
} from '../../src/services/web/help-desk-service.ts';
import { helpDeskPath } from '../services/help-desk/conversations.ts';
import { daysFrom } from './days.ts';
import { families } from './families.ts';
import { loginKey, loginRecord } from './family-records.ts';
import { type DemoRecords, listOf } from './records.ts';

interface Question {
  readonly daysAgo: number;
  readonly text: string;
  readonly answers?: readonly (readonly [daysAgo: number, by: string, text: string])[];
}

/** What the main parent has asked the club: a conversation that goes on, and a closed one. */
export function helpDesk(today: Date): DemoRecords {
  const moment = (daysAgo: number) => daysFrom(today, -daysAgo).getTime();
  const { UserInfo, ...parent } = loginRecord(families.hartley);
  const user = {
    ...parent,
    $key: loginKey(families.hartley),
    UserInfo: Object.values(UserInfo),
  };

  const conversation = (
    Subject: string,
    Chat_Status: 'active' | 'closed',
    questions: readonly Question[],
  ) => {
    const last = questions.at(-1)!;
    return {
      ...newConversation(user, Subject),
      Chat_Status,
      CreatedAt: moment(questions[0]!.daysAgo),
      UpdatedAt: moment(last.answers?.at(-1)?.[0] ?? last.daysAgo),
      Request: listOf(
        'Request',
        questions.map(
          ({ daysAgo, text, answers = [] }) =>
            ({
              ...{ ReqMsg: text, CreatedAt: moment(daysAgo), Username: user.Name, IsActive: true },
              Response: listOf(
                'Response',
                answers.map(
                  ([repliedDaysAgo, Username, ansmsg]) =>
                    ({
                      ...{ ansmsg, Username, repliedAt: moment(repliedDaysAgo) },
                    }) satisfies HelpDeskResponse,
                ),
              ),
            }) satisfies HelpDeskRequest,
        ),
      ),
    };
  };

  return {
    [helpDeskPath]: listOf('HelpDesk', [
      conversation('A lost water bottle', 'closed', [
        {
          daysAgo: 41,
          text: 'Leo has left his blue water bottle at Park Lane on Saturday. Has anybody found it?',
          answers: [
            [40, 'Joan Whitlock', 'Yes! It stands at the desk, next to four others.'],
            [39, 'Joan Whitlock', 'Leo has fetched it today, so I close this here.'],
          ],
        },
      ]),
      conversation('Two sessions that overlap on Thursdays', 'active', [
        {
          daysAgo: 6,
          text: 'Hello,\n\nMia’s tennis ends at 18:05 in Riverside, and Leo’s football begins at 18:15 in Park Lane. Can Leo come ten minutes late?',
          answers: [
            [
              5,
              'Joan Whitlock',
              'Of course. I have told his coach, who starts with a warm-up game anyway.',
            ],
          ],
        },
        {
          daysAgo: 2,
          text: 'Thank you, that has worked well. Is there a place to leave the bikes?',
          answers: [[1, 'Ade Bello', 'There are racks behind the clubhouse, under the roof.']],
        },
      ]),
    ]),
  };
}
