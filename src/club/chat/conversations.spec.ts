import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { DATABASE } from '../../services/cloud/database.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { messagesPath, newMessage } from './chat-record.ts';
import { type Conversation, Conversations } from './conversations.ts';

const path = messagesPath('group');
const sam = { $key: 'sam', Name: 'Sam' };
const key = (number: number) => `-A${String(number).padStart(4, '0')}`;
const message = (number: number) => newMessage(sam, `${number}`, new Date());

let database: MemoryDatabase;
let shown: Conversation;
const wantsEarlier = new Subject<void>();
const texts = () => [
  ...shown.earlier.flatMap(({ messages }) => messages.map(({ Message }) => Message)),
  ...shown.latest.map(({ Message }) => Message),
];
const numbers = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => `${from + index}`);

beforeEach(async () => {
  const messages = numbers(1, 70).map((number) => [key(+number), message(+number)]);
  database = new MemoryDatabase({ Group: { group: { Messages: Object.fromEntries(messages) } } });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  const reading = TestBed.inject(Conversations)
    .live('group', wantsEarlier)
    .subscribe((conversation) => (shown = conversation));
  await vi.waitFor(() => expect(texts()).toEqual(numbers(41, 70)));
  return () => {
    reading.unsubscribe();
    expect(database.openReads).toEqual([]);
  };
});

it('goes back to the first message, part by part, as they are wanted', async () => {
  wantsEarlier.next();
  await vi.waitFor(() => expect(texts()).toEqual(numbers(11, 70)));
  expect(shown.earlier[0]!.isFull).toBe(true);
  wantsEarlier.next();
  await vi.waitFor(() => expect(texts()).toEqual(numbers(1, 70)));
  expect(shown.earlier[0]!.isFull).toBe(false);
  wantsEarlier.next();
  expect(database.openReads).toHaveLength(4);
});

it('a new message, or one deleted, leaves the parts that it does not concern as they are', async () => {
  wantsEarlier.next();
  await vi.waitFor(() => expect(texts()).toHaveLength(60));
  const [first, second] = shown.earlier;
  database.records.push(path, message(71));
  await vi.waitFor(() => expect(texts().at(-1)).toBe('71'));
  expect(shown.earlier).toEqual([first, second]);

  database.records.write(`${path}/${key(20)}/IsActive`, false);
  await vi.waitFor(() => expect(shown.earlier[0]!.messages[9]!.IsActive).toBe(false));
  expect(shown.earlier[1]).toBe(second);
});

it('a message that was written without a connection comes to its place and takes no other away', async () => {
  database.records.write(`${path}/${key(49)}5`, message(0));
  await vi.waitFor(() => expect(texts()).toContain('0'));
  expect(texts()).toEqual([...numbers(41, 49), '0', ...numbers(50, 70)]);
  wantsEarlier.next();
  await vi.waitFor(() => expect(texts()).toHaveLength(61));
  expect(texts()[0]).toBe('11');
});
