import type { RecordTree } from '../database/record-tree.ts';

/** A mail or a push as its receiver gets it. */
export type Message = {
  readonly kind: 'mail' | 'push';
  readonly to: string;
  readonly subject: string;
  readonly text: string;
  /** What the receiver can do at once, at an address of this platform. */
  readonly action?: { readonly label: string; readonly path: string };
  /** Epoch milliseconds. */
  readonly sentAt: number;
};

export type NewMessage = Omit<Message, 'kind' | 'sentAt'>;

const root = 'LocalMailbox';

/** Catches everything that the platform would send to people; nothing leaves this machine. */
export class Mailbox {
  private readonly database: RecordTree;

  constructor(database: RecordTree) {
    this.database = database;
  }

  mail(message: NewMessage): void {
    this.keep('mail', message);
  }

  push(message: NewMessage): void {
    this.keep('push', message);
  }

  /** Newest first. */
  messages(): readonly Message[] {
    const kept = (this.database.read(root) ?? {}) as Readonly<Record<string, Message>>;
    return Object.values(kept).reverse();
  }

  private keep(kind: Message['kind'], { to, subject, text, action }: NewMessage): void {
    const message: Message = { kind, to, subject, text, sentAt: Date.now() };
    this.database.push(root, action ? { ...message, action } : message);
  }
}
