import type { RecordTree } from '../database/record-tree.ts';

export type Message = {
  readonly kind: 'mail' | 'push';
  readonly to: string;
  readonly subject: string;
  readonly text: string;
  /** A link to a page of this platform, for example to accept an invitation. */
  readonly action?: { readonly label: string; readonly path: string };
  /** Epoch milliseconds. */
  readonly sentAt: number;
};

export type NewMessage = Omit<Message, 'kind' | 'sentAt'>;

const root = 'LocalMailbox';

/** Stores emails and push notifications. They never leave this machine. */
export class Mailbox {
  private readonly database: RecordTree;

  constructor(database: RecordTree) {
    this.database = database;
  }

  mail(message: NewMessage): void {
    this.save('mail', message);
  }

  push(message: NewMessage): void {
    this.save('push', message);
  }

  /** Newest first. */
  messages(): readonly Message[] {
    const saved = this.database.read<Record<string, Message>>(root) ?? {};
    return Object.values(saved).reverse();
  }

  private save(kind: Message['kind'], { to, subject, text, action }: NewMessage): void {
    const message: Message = { kind, to, subject, text, sentAt: Date.now() };
    this.database.push(root, action ? { ...message, action } : message);
  }
}
