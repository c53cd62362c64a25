import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { childKeys, type PersonKeys, personPath } from '../person-record.ts';
import {
  type Child,
  type ChildForm,
  childUpdates,
  currentDetails,
  familyCopyPath,
  newChild,
  type NewChildForm,
} from './child-record.ts';

const NOT_SAVED = 'Something went wrong...';
const ACCOUNT_DELETED = "This child's account has been deleted.";

/**
 * Adds and changes children. Writes both copies of a child's record together: if the write fails,
 * neither has changed, and a toast has told the parent.
 */
@Injectable({ providedIn: 'root' })
export class Children {
  private readonly firebase = inject(FirebaseService);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  /** The key for a new child. Reuse it for a second try, so that the child is only added once. */
  newKey(): string {
    return this.firebase.newKey();
  }

  /** Undefined if the child couldn't be saved. */
  async add(
    childKey: string,
    form: NewChildForm,
    parent: PersonKeys,
    isClubMember: boolean,
  ): Promise<Child | undefined> {
    const child = newChild(form, parent, isClubMember, Date.now());
    const keys = childKeys(parent, childKey, child);
    const isSaved = await this.write(keys, parent, { own: child, inFamily: child });
    return isSaved ? child : undefined;
  }

  /** What the club knows about the child now. Null if the account has been deleted. */
  details(childKey: string, parent: PersonKeys): Observable<Child | null> {
    return this.stored(childKey, parent).pipe(map((child) => child?.details ?? null));
  }

  /** True if both copies have been changed. */
  change(childKey: string, form: ChildForm, parent: PersonKeys): Promise<boolean> {
    return this.overlays.withLoader('Please wait', async () => {
      const records = await this.freshRecords.read([this.stored(childKey, parent)]);
      if (!records) return false;
      const [child] = records;
      if (!child) {
        this.overlays.toast(ACCOUNT_DELETED, { kind: 'error', duration: 4000 });
        return false;
      }
      const updates = childUpdates(child.details, form, parent, Date.now());
      return this.write(child.keys, parent, updates);
    });
  }

  private stored(childKey: string, parent: PersonKeys): Observable<StoredChild | null> {
    return this.firebase.live<Child>(familyCopyPath(parent, childKey)).pipe(
      switchMap((familyCopy) => {
        if (!familyCopy) return of(null);
        const keys = childKeys(parent, childKey, familyCopy);
        return this.firebase
          .live<Child>(personPath(keys))
          .pipe(map((own) => ({ keys, details: currentDetails(familyCopy, own) })));
      }),
    );
  }

  private write(
    child: PersonKeys,
    parent: PersonKeys,
    { own, inFamily }: { readonly own: Partial<Child>; readonly inFamily: Partial<Child> },
  ): Promise<boolean> {
    return this.overlays.withLoader('Please wait', () =>
      this.writer.save(
        [
          { path: personPath(child), fields: own },
          { path: familyCopyPath(parent, child.memberKey), fields: inFamily },
        ],
        NOT_SAVED,
      ),
    );
  }
}

interface StoredChild {
  /** Where the child's own record is. */
  readonly keys: PersonKeys;
  readonly details: Child;
}
