import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, merge, type Observable, of, scan } from 'rxjs';
import { NestQvkids } from '../../services/web/nest/nest-qvkids.ts';

@Injectable({ providedIn: 'root' })
export class KidsLogins {
  private readonly nest = inject(NestQvkids);

  /**
   * User ids for the kids' app, by child key. Emits again as each child's login arrives. Leaves out
   * children without a login.
   */
  userIds(childKeys: readonly string[]): Observable<Readonly<Record<string, string>>> {
    return merge(...childKeys.map((key) => this.userId(key))).pipe(
      scan((known, found) => ({ ...known, ...found }), {}),
    );
  }

  private userId(childKey: string): Observable<Record<string, string>> {
    return defer(() => this.nest.loginStatus(childKey)).pipe(
      map((login): Record<string, string> => (login?.UserId ? { [childKey]: login.UserId } : {})),
      catchError((failure: unknown) => {
        console.error("Couldn't load the kids' app login", failure);
        return of({});
      }),
    );
  }
}
