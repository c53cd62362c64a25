import { inject, Injectable } from '@angular/core';
import type { ChildToAddForm } from './child-checks.ts';
import type { Child } from './child-record.ts';
import { Children } from './children.ts';
import type { HouseholdChild } from '../household.ts';
import type { PersonKeys } from '../person-record.ts';

/**
 * Adds the child that a form describes. Sending the same form again doesn't add a second child, but
 * sending a changed form does. Each page with such a form provides its own instance.
 */
@Injectable()
export class ChildToAdd {
  private readonly children = inject(Children);
  private key = this.children.newKey();
  private added?: { readonly entered: string; readonly child: HouseholdChild };

  /** Undefined if the child couldn't be saved. */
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
