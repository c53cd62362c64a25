import { type GroupMessage, newMessage } from './chat-record.ts';
import { inChatList, inConversation, messageText } from './shown-message.ts';

const phoneZone = process.env['TZ'];
afterEach(() => {
  process.env['TZ'] = phoneZone;
});

const sentAt = (moment: string) =>
  newMessage({ $key: 'login', Name: 'Sam' }, 'Hello', new Date(moment));

it.each([
  { when: 'today', sent: '18:05:09', zone: 'UTC', list: '18:05', talk: '07-Mar 18:05' },
  { when: 'late in UTC', sent: '01:30:00', zone: 'America/New_York', list: '06-Mar' },
  { when: 'the evening before', sent: '00:10:00', zone: 'UTC', list: '00:10' },
  { when: 'tomorrow in UTC', sent: '23:59:59', zone: 'Asia/Tokyo', list: '08:59' },
])(
  'a message of $sent in UTC has the time $list in $zone at 20:00 in UTC',
  ({ sent, zone, list, talk }) => {
    process.env['TZ'] = zone;
    const message = sentAt(`2027-03-07T${sent}.700Z`);
    expect(message.CreatedAt).toBe(`2027-03-07T${sent}Z`);
    expect(inChatList(message, new Date('2027-03-07T20:00:00Z')).CreatedAt).toBe(list);
    if (talk) expect(inConversation(message).CreatedAt).toBe(talk);
  },
);

it('a message of one minute before midnight has its day a minute after it', () => {
  process.env['TZ'] = 'Europe/London';
  const message = sentAt('2027-07-05T22:59:00Z');
  expect(inChatList(message, new Date('2027-07-05T22:59:30Z')).CreatedAt).toBe('23:59');
  expect(inChatList(message, new Date('2027-07-05T23:00:00Z')).CreatedAt).toBe('05-Jul');
});

it('an odd record shows what it has', () => {
  const odd = { Message: 5, CreatedAt: 'soon', IsActive: true } as object as GroupMessage;
  const shown = inConversation(odd);
  expect([messageText(shown), shown.CreatedAt]).toEqual(['5', '']);
});
