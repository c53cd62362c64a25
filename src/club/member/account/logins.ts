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
   * Ignores the letter case of the address. The oldest login comes first. Rejects if the database
   * refuses the read or doesn't respond.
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
