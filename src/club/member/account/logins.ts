import { inject, Injectable } from '@angular/core';
import { firstValueFrom, timeout } from 'rxjs';
import type { WithKey } from '../../../services/cloud/database.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { DATABASE_TIMEOUT } from '../../../services/cloud/fresh-records.ts';
import { loginsPath, type User } from './login-record.ts';

@Injectable({ providedIn: 'root' })
export class Logins {
  private readonly firebase = inject(FirebaseService);

  /**
   * The logins with this e-mail address in whatever letter case, the oldest first. Rejects when the
   * database refuses or gives no answer.
   */
  findByEmail(parentClubKey: string, address: string): Promise<WithKey<User>[]> {
    return firstValueFrom(
      this.firebase
        .getAllWithQuery<User>(loginsPath(parentClubKey), {
          orderByChild: 'EmailID',
          equalTo: address.toLowerCase(),
        })
        .pipe(timeout({ first: DATABASE_TIMEOUT })),
    );
  }
}
