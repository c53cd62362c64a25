import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { type PersonKeys, personPath } from '../person-record.ts';
import {
  type Child,
  type ChildForm,
  childUpdates,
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
    const isSaved = await this.write(parent, childKey, { own: child, inFamily: child });
    return isSaved ? child : undefined;
  }

  /** True if both copies have been changed. */
  change(childKey: string, form: ChildForm, parent: PersonKeys): Promise<boolean> {
    return this.overlays.withLoader('Please wait', async () => {
      const records = await this.freshRecords.read<Child>([familyCopyPath(parent, childKey)]);
      if (!records) return false;
      const [familyCopy] = records;
      if (!familyCopy) {
        this.overlays.toast(ACCOUNT_DELETED, { kind: 'error', duration: 4000 });
        return false;
      }
      return this.write(parent, childKey, childUpdates(familyCopy, form, parent, Date.now()));
    });
  }

  private write(
    parent: PersonKeys,
    childKey: string,
    { own, inFamily }: { readonly own: object; readonly inFamily: object },
  ): Promise<boolean> {
    return this.overlays.withLoader('Please wait', () =>
      this.writer.save(
        [
          { path: personPath(parent, childKey), fields: own },
          { path: familyCopyPath(parent, childKey), fields: inFamily },
        ],
        NOT_SAVED,
      ),
    );
  }
}
