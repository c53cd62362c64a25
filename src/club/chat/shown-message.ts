import { localDate, localTime } from '../../services/calendar/local-date-time.ts';
import { asText, parseRecord } from '../../services/cloud/parse-record.ts';
import type { GroupMessage } from './chat-record.ts';

/** What stands in place of a message that was deleted. */
export function messageText({ IsActive, Message }: GroupMessage): string {
  return IsActive === false ? 'The message has been deleted.' : Message;
}

/** In the conversation a message has its day and time: "05-Mar 18:05". */
export function inConversation(message: GroupMessage): GroupMessage {
  return shownAt(message, (moment) => `${shortDay(moment)} ${localTime(moment)}`);
}

/** In the list of chats it has its time, "18:05", or its day when that isn't today. */
export function inChatList(message: GroupMessage, now = new Date()): GroupMessage {
  const today = localDate(now.toISOString());
  return shownAt(message, (moment) =>
    localDate(moment) === today ? localTime(moment) : shortDay(moment),
  );
}

/** With what shows in place of the moment of sending, which an odd record can lack. */
function shownAt(
  message: GroupMessage,
  timeText: (moment: string) => string | undefined,
): GroupMessage {
  const texts = parseRecord(message, { CreatedAt: asText, FromName: asText, Message: asText });
  const time = localDate(texts.CreatedAt) ? timeText(texts.CreatedAt) : '';
  return { ...texts, CreatedAt: time ?? '' };
}

function shortDay(moment: string): string | undefined {
  return localDate(moment)?.slice(0, 'DD-MMM'.length);
}
