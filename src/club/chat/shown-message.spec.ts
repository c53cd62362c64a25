/*
 * Checks the times shown for chat messages in several time zones, and that an invalid record still
 * gives text. Each case that depends on the zone sets `TZ` before it formats anything, because the
 * day and the time follow the phone's zone.
 */
import { type GroupMessage, newMessage } from './chat-record.ts';
import { formatForChatList, formatForConversation, messageText } from './shown-message.ts';

const phoneZone = process.env['TZ'];
afterEach(() => {
  process.env['TZ'] = phoneZone;
});

const sentAt = (moment: string) =>
  newMessage({ $key: 'login', Name: 'Sam' }, 'Hello', new Date(moment));

// The zone decides which day counts as today. 01:30 UTC on 7 March is 20:30 on 6 March in New
// York, so the list shows the day. In Tokyo, 23:59:59 UTC and the current time, 20:00 UTC, both
// fall on 8 March, so it shows 08:59.
it.each([
  { sent: '18:05:09', zone: 'UTC', list: '18:05', conversation: '07-Mar 18:05' },
  { sent: '01:30:00', zone: 'America/New_York', list: '06-Mar' },
  { sent: '00:10:00', zone: 'UTC', list: '00:10' },
  { sent: '23:59:59', zone: 'Asia/Tokyo', list: '08:59' },
])(
  'at 20:00 UTC, the list shows "$list" in $zone for a message sent at $sent UTC',
  ({ sent, zone, list, conversation }) => {
    process.env['TZ'] = zone;
    const message = sentAt(`2027-03-07T${sent}.700Z`);
    // The 700 milliseconds are cut off, not rounded: 23:59:59.700 stays 23:59:59.
    expect(message.CreatedAt).toBe(`2027-03-07T${sent}Z`);
    expect(formatForChatList(message, new Date('2027-03-07T20:00:00Z')).CreatedAt).toBe(list);
    if (conversation) expect(formatForConversation(message).CreatedAt).toBe(conversation);
  },
);

it('shows the day in place of the time from midnight on', () => {
  process.env['TZ'] = 'Europe/London';
  // London is an hour ahead of UTC in July, so this is 23:59, and 23:00 UTC is already midnight.
  const message = sentAt('2027-07-05T22:59:00Z');
  expect(formatForChatList(message, new Date('2027-07-05T22:59:30Z')).CreatedAt).toBe('23:59');
  expect(formatForChatList(message, new Date('2027-07-05T23:00:00Z')).CreatedAt).toBe('05-Jul');
});

it('shows what it can of an invalid record', () => {
  const odd = { Message: 5, CreatedAt: 'soon', IsActive: true } as object as GroupMessage;
  const shown = formatForConversation(odd);
  expect([messageText(shown), shown.CreatedAt]).toEqual(['5', '']);
});
