import { inject, Injectable } from '@angular/core';
import type { ChildToAddForm } from './child-checks.ts';
import type { Child } from './child-record.ts';
import { Children } from './children.ts';
import type { HouseholdChild } from '../household.ts';
import type { PersonKeys } from '../person-record.ts';

/**
 * The child that a form is about; a page with such a form provides its own. However often the form
 * is sent, the child is added once. A form that has changed since then is about another child.
 */
@Injectable()
export class ChildToAdd {
  private readonly children = inject(Children);
  private key = this.children.newKey();
  private added?: { readonly entered: string; readonly child: HouseholdChild };

  /** Gives the child once it stands in the family. */
  async add(form: ChildToAddForm, parent: PersonKeys): Promise<HouseholdChild | undefined> {
    const entered = JSON.stringify(form);
    if (this.added?.entered === entered) return this.added.child;
    const { type, ...details } = form;
    const record = await this.children.add(this.key, details, parent, type === 'Club');
    if (!record) return undefined;
    const child: Child & HouseholdChild = { ...record, Key: this.key };
    this.added = { entered, child };
    this.key = this.children.newKey();
    return child;
  }
}
