import { inject, Injectable } from '@angular/core';
import { firstValueFrom, timeout } from 'rxjs';
import type { Listed } from '../../../services/cloud/database-door.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { DATABASE_PATIENCE } from '../../../services/cloud/present-records.ts';
import { loginsPath, type User } from './login-record.ts';

@Injectable({ providedIn: 'root' })
export class Logins {
  private readonly firebase = inject(FirebaseService);

  /**
   * The logins with this e-mail address in whatever letter case, the oldest first. Rejects when the
   * database refuses or gives no answer.
   */
  withAddress(parentClubKey: string, address: string): Promise<Listed<User>[]> {
    return firstValueFrom(
      this.firebase
        .getAllWithQuery<User>(loginsPath(parentClubKey), {
          orderByChild: 'EmailID',
          equalTo: address.toLowerCase(),
        })
        .pipe(timeout({ first: DATABASE_PATIENCE })),
    );
  }
}
