/*
 * Builds two help desk conversations for one demo parent from short descriptions in days before
 * today. The parent's login record becomes the user for whom newConversation makes the basic
 * record, and the local helper then adds status, times, questions and replies. Questions and
 * replies must be listed from oldest to newest, because the first and last ones determine when a
 * conversation began and last changed.
 */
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
  /**
   * A question that nobody has answered can leave this out. It's then stored with an empty list of
   * responses.
   */
  readonly replies?: readonly (readonly [daysAgo: number, by: string, text: string])[];
}

/** The main demo parent's conversations: an active one and a closed one. */
export function helpDesk(today: Date): DemoRecords {
  // Takes days before today and negates them for daysFrom, so 6 means six days ago. The result is
  // in milliseconds.
  const moment = (daysAgo: number) => daysFrom(today, -daysAgo).getTime();
  const { UserInfo, ...parent } = loginRecord(families.hartley);
  // The stored login holds UserInfo as an object with keys, while the user needs a plain array and
  // its own key in $key. That is why UserInfo is taken out first and put back as a list of its
  // values.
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
    // The list of questions must not be empty, since both its first and its last item are read
    // without a check.
    const last = questions.at(-1)!;
    // The fields after the spread replace what newConversation has set. UpdatedAt takes the last
    // reply to the last question, or that question itself if it has no replies: the closed
    // conversation runs from 41 to 39 days ago, the active one from 6 days ago to yesterday.
    return {
      ...newConversation(user, Subject),
      Chat_Status,
      CreatedAt: moment(questions[0]!.daysAgo),
      UpdatedAt: moment(last.replies?.at(-1)?.[0] ?? last.daysAgo),
      Request: listOf(
        'Request',
        questions.map(
          ({ daysAgo, text, replies = [] }) =>
            ({
              ReqMsg: text,
              CreatedAt: moment(daysAgo),
              Username: user.Name,
              IsActive: true,
              Response: listOf(
                'Response',
                replies.map(
                  ([repliedDaysAgo, Username, ansmsg]) =>
                    ({
                      ansmsg,
                      Username,
                      repliedAt: moment(repliedDaysAgo),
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
      conversation('Lost water bottle', 'closed', [
        {
          daysAgo: 41,
          text: 'Leo left his blue water bottle at Park Lane on Saturday. Has anyone found it?',
          replies: [
            [40, 'Joan Whitlock', 'Yes, it’s at the desk, next to four others.'],
            [39, 'Joan Whitlock', 'Leo picked it up today, so I’ll close this.'],
          ],
        },
      ]),
      conversation('Sessions that overlap on Wednesdays', 'active', [
        {
          daysAgo: 6,
          text: 'Hello,\n\nOn Wednesdays, Anastasia’s football ends at 19:00 but her squad training starts at 18:30, both at Park Lane. Can she arrive half an hour late?',
          replies: [
            [
              5,
              'Joan Whitlock',
              'Of course. I’ve told her coach, who starts with fitness work anyway.',
            ],
          ],
        },
        {
          daysAgo: 2,
          text: 'Thank you, that worked well. Is there somewhere to leave our bikes?',
          replies: [[1, 'Ade Bello', 'Yes, there’s a covered bike rack behind the clubhouse.']],
        },
      ]),
    ]),
  };
}
