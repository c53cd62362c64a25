import { inject, Injectable, signal, type WritableSignal } from '@angular/core';
import { SignedInMember } from './signed-in-member.ts';

/**
 * Messages that the member has typed but not sent. They outlive the page: a message can also fail
 * after the member has left the conversation.
 */
@Injectable({ providedIn: 'root' })
export class Drafts {
  private readonly member = inject(SignedInMember);
  private readonly texts = new Map<string, WritableSignal<string>>();

  /** Members who share a phone don't see each other's drafts. */
  of(conversationKey: string): WritableSignal<string> {
    const key = `${this.member.user()?.$key}/${conversationKey}`;
    const text = this.texts.get(key) ?? signal('');
    this.texts.set(key, text);
    return text;
  }
}

/** Puts back a message that wasn't sent, above what the member has typed since. */
export function returnToDraft(draft: WritableSignal<string>, message: string): void {
  draft.update((next) => [message, next].filter(Boolean).join('\n'));
}
