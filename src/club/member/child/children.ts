import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { type PersonKeys, personPath } from '../person-record.ts';
import {
  changedChild,
  type Child,
  type ChildForm,
  newChild,
  type NewChildForm,
} from './child-record.ts';

/** For a parent whose child could not be saved. */
const NOT_SAVED = 'Something went wrong...';
/** For a parent who changes a child whose account has been deleted meanwhile. */
const GONE = "This child's account has been deleted.";

/** Where a child's record lies within the parent's. */
function familyCopyPath(parent: PersonKeys, childKey: string): string {
  return `${personPath(parent)}/FamilyMember/${childKey}`;
}

/**
 * Adds and changes children, always in both of their records at once. After a refusal, which the
 * parent reads, neither has changed.
 */
@Injectable({ providedIn: 'root' })
export class Children {
  private readonly firebase = inject(FirebaseService);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  /** A key for a child to be added. Who tries again with it doesn't add a second one. */
  newKey(): string {
    return this.firebase.newKey();
  }

  /** Gives the child's record once it stands. */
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

  /** Gives true once both records are changed. */
  change(childKey: string, form: ChildForm, parent: PersonKeys): Promise<boolean> {
    return this.overlays.withLoader('Please wait', async () => {
      const held = await this.freshRecords.readOne<Child>(familyCopyPath(parent, childKey));
      if (held === undefined) return false;
      if (held === null) {
        this.overlays.toast(GONE, { kind: 'error', duration: 4000 });
        return false;
      }
      return this.write(parent, childKey, changedChild(held, form, parent, Date.now()));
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
