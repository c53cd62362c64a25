import { clockOfMoment, dayOfMoment } from '../../services/calendar/moment-text.ts';
import { readRecord, text } from '../../services/cloud/read-record.ts';
import type { GroupMessage } from './chat-record.ts';

/** What stands in place of a message that was deleted. */
export function messageText({ IsActive, Message }: GroupMessage): string {
  return IsActive === false ? 'The message has been deleted.' : Message;
}

/** In the conversation a message has its day and time: "05-Mar 18:05". */
export function inConversation(message: GroupMessage): GroupMessage {
  return shownAt(message, (moment) => `${shortDay(moment)} ${clockOfMoment(moment)}`);
}

/** In the list of chats it has its time, "18:05", or its day when that isn't today. */
export function inChatList(message: GroupMessage, now = new Date()): GroupMessage {
  const today = dayOfMoment(now.toISOString());
  return shownAt(message, (moment) =>
    dayOfMoment(moment) === today ? clockOfMoment(moment) : shortDay(moment),
  );
}

/** With what shows in place of the moment of sending, which an odd record can lack. */
function shownAt(
  message: GroupMessage,
  timeText: (moment: string) => string | undefined,
): GroupMessage {
  const texts = readRecord(message, { CreatedAt: text, FromName: text, Message: text });
  const time = dayOfMoment(texts.CreatedAt) ? timeText(texts.CreatedAt) : '';
  return { ...texts, CreatedAt: time ?? '' };
}

function shortDay(moment: string): string | undefined {
  return dayOfMoment(moment)?.slice(0, 'DD-MMM'.length);
}
