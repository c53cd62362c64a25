import { localDate, localTime } from '../../services/calendar/local-date-time.ts';
import { asText, parseRecord } from '../../services/cloud/parse-record.ts';
import type { GroupMessage } from './chat-record.ts';

/** The message, or a placeholder if it has been deleted. */
export function messageText({ IsActive, Message }: GroupMessage): string {
  return IsActive === false ? 'The message has been deleted.' : Message;
}

/** Shows when it was sent as "05-Mar 18:05". */
export function formatForConversation(message: GroupMessage): GroupMessage {
  return withTimeText(message, (moment) => `${shortDay(moment)} ${localTime(moment)}`);
}

/** Shows when it was sent as "18:05" if that was today, otherwise as "05-Mar". */
export function formatForChatList(message: GroupMessage, now = new Date()): GroupMessage {
  const today = localDate(now.toISOString());
  return withTimeText(message, (moment) =>
    localDate(moment) === today ? localTime(moment) : shortDay(moment),
  );
}

/** Replaces `CreatedAt` with the text to show. It is empty if the record has no valid time. */
function withTimeText(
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
