import { inject, Injectable, signal } from '@angular/core';
import { derivedRead } from '../../services/cloud/live-read.ts';
import type { KidsAppLogin } from '../../services/web/nest/nest-qvkids.ts';
import { KidsAccounts } from './kids-accounts.ts';

/** One child's login, for a page that shows and changes it. The page provides it. */
@Injectable()
export class ChildLogin {
  private readonly accounts = inject(KidsAccounts);
  private readonly known = signal<KidsAppLogin | null | undefined>(undefined);
  private readonly isMissed = signal(false);

  /** Null where the child has none; no value before the first answer. */
  readonly current = derivedRead(this.known, () => {
    if (this.isMissed()) return 'refused';
    return this.known() === undefined ? 'waiting' : 'answered';
  });

  /** Ends also without an answer. A login that was there once stays: nobody takes it away. */
  async read(childKey: string): Promise<void> {
    try {
      const login = await this.accounts.login(childKey);
      this.known.update((before) => login ?? before ?? null);
      this.isMissed.set(false);
    } catch {
      this.isMissed.set(true);
    }
  }
}
