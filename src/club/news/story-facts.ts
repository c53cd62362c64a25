import type { RawDate } from '../../services/calendar/calendar-day.ts';
import { injectTimeAgo } from '../../services/calendar/current-time.ts';

/**
 * Formats the age and the topic of a story: "5 days | Juniors", or "5 days ago | Juniors" with the
 * ending " ago". Leaves out what the club hasn't entered.
 */
export function injectStoryFacts(): (
  date: RawDate | undefined,
  topic: string | undefined,
  ending?: ' ago',
) => string {
  const timeAgo = injectTimeAgo();
  return (date, topic, ending) => {
    const age = timeAgo(date);
    return [age && `${age}${ending ?? ''}`, topic].filter(Boolean).join(' | ');
  };
}
