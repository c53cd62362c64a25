import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, merge, type Observable, of, scan } from 'rxjs';
import { NestQvkids } from '../../services/web/nest/nest-qvkids.ts';

/** What children sign in with at the platform's app for kids. */
@Injectable({ providedIn: 'root' })
export class KidsLogins {
  private readonly nest = inject(NestQvkids);

  /** The user ids by the keys of the children. Each answer adds to it; who has no login isn't there. */
  userIds(childKeys: readonly string[]): Observable<Readonly<Record<string, string>>> {
    return merge(...childKeys.map((key) => this.userId(key))).pipe(
      scan((known, found) => ({ ...known, ...found }), {}),
    );
  }

  private userId(childKey: string): Observable<Record<string, string>> {
    return defer(() => this.nest.loginStatus(childKey)).pipe(
      map((login): Record<string, string> => (login?.UserId ? { [childKey]: login.UserId } : {})),
      catchError((failure: unknown) => {
        console.error('The login at the kids app is not known', failure);
        return of({});
      }),
    );
  }
}
