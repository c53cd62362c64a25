/*
 * Runs the conversation reader against a database in memory with 70 messages, whose texts are
 * their numbers. Each test starts with the last 30 on the screen, then loads earlier parts or
 * writes to the database and compares the texts in order. The tests also check which part objects
 * stay the same and how many reads are open.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { DATABASE } from '../../services/cloud/database.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { messagesPath, newMessage } from './chat-record.ts';
import { type Conversation, Conversations } from './conversations.ts';

const path = messagesPath('group');
const sam = { $key: 'sam', Name: 'Sam' };
/**
 * Padding makes the text order of the keys match the order of the numbers: "-A0009" sorts before
 * "-A0010", whereas "-A9" would sort after "-A10".
 */
const key = (number: number) => `-A${String(number).padStart(4, '0')}`;
const message = (number: number) => newMessage(sam, `${number}`, new Date());

let database: MemoryDatabase;
let shown: Conversation;
const loadEarlier = new Subject<void>();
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
  const subscription = TestBed.inject(Conversations)
    .live('group', loadEarlier)
    .subscribe((conversation) => (shown = conversation));
  // `loadEarlier` is a plain `Subject`, so an emission before the first part has loaded would be
  // lost. Every test therefore waits for messages 41 to 70.
  await vi.waitFor(() => expect(texts()).toEqual(numbers(41, 70)));
  // Vitest runs the returned function after each test. It proves that unsubscribing closes the
  // reads of all parts.
  return () => {
    subscription.unsubscribe();
    expect(database.openReads).toEqual([]);
  };
});

it('loads earlier messages part by part, back to the first one', async () => {
  loadEarlier.next();
  await vi.waitFor(() => expect(texts()).toEqual(numbers(11, 70)));
  expect(shown.earlier[0]!.isFull).toBe(true);
  loadEarlier.next();
  await vi.waitFor(() => expect(texts()).toEqual(numbers(1, 70)));
  expect(shown.earlier[0]!.isFull).toBe(false);
  loadEarlier.next();
  // One read for new messages and three for the parts 41–70, 11–40 and 1–10. The last part holds
  // only 10 of 30 messages, so the third emission must not open a fifth read.
  expect(database.openReads).toHaveLength(4);
});

it('keeps the other parts unchanged when a message arrives or is deleted', async () => {
  loadEarlier.next();
  await vi.waitFor(() => expect(texts()).toHaveLength(60));
  const [first, second] = shown.earlier;
  database.records.push(path, message(71));
  await vi.waitFor(() => expect(texts().at(-1)).toBe('71'));
  expect(shown.earlier).toEqual([first, second]);

  database.records.write(`${path}/${key(20)}/IsActive`, false);
  // The first part now starts at message 11, so index 9 is message 20.
  await vi.waitFor(() => expect(shown.earlier[0]!.messages[9]!.IsActive).toBe(false));
  // `toBe` compares identity: the part with messages 41 to 70 must be the same object, or it would
  // be rendered again.
  expect(shown.earlier[1]).toBe(second);
});

it('inserts a message that was written offline, without dropping another one', async () => {
  // The key "-A00495" sorts between those of messages 49 and 50, as if a phone had written it
  // offline and sent it late.
  database.records.write(`${path}/${key(49)}5`, message(0));
  await vi.waitFor(() => expect(texts()).toContain('0'));
  expect(texts()).toEqual([...numbers(41, 49), '0', ...numbers(50, 70)]);
  loadEarlier.next();
  // The new message pushes 41 out of the query's last 30, but it stays on the screen, which makes
  // 31. The earlier part adds 11 to 40, so there are 61 and none is missing or doubled.
  await vi.waitFor(() => expect(texts()).toHaveLength(61));
  expect(texts()[0]).toBe('11');
});
