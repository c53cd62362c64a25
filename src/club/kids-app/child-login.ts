import { inject, Injectable, signal } from '@angular/core';
import { derivedRead } from '../../services/cloud/live-read.ts';
import type { KidsAppLogin } from '../../services/web/nest/nest-qvkids.ts';
import { KidsAccounts } from './kids-accounts.ts';

/** One child's login to the kids' app. A page that shows or changes it provides this service. */
@Injectable()
export class ChildLogin {
  private readonly accounts = inject(KidsAccounts);
  private readonly lastKnown = signal<KidsAppLogin | null | undefined>(undefined);
  private readonly hasFailed = signal(false);

  /** Null if the child has no login. Undefined until it has loaded. */
  readonly current = derivedRead(this.lastKnown, () => {
    if (this.hasFailed()) return 'failed';
    return this.lastKnown() === undefined ? 'loading' : 'loaded';
  });

  /** Never rejects. Keeps a login that it has found, because logins are never removed. */
  async read(childKey: string): Promise<void> {
    try {
      const login = await this.accounts.login(childKey);
      this.lastKnown.update((before) => login ?? before ?? null);
      this.hasFailed.set(false);
    } catch {
      this.hasFailed.set(true);
    }
  }
}
