import { inject, Injectable } from '@angular/core';
import type { ChildToAddForm } from './child-checks.ts';
import type { Child } from './child-record.ts';
import { Children } from './children.ts';
import type { HouseholdChild } from '../household.ts';
import type { PersonKeys } from '../person-record.ts';

/**
 * Adds the child that a form describes. If that fails, the next try doesn't add a second child. Each
 * page with such a form provides its own instance.
 */
@Injectable()
export class ChildToAdd {
  private readonly children = inject(Children);
  private key = this.children.newKey();

  /** Undefined if the child couldn't be saved. */
  async add(
    { type, ...details }: ChildToAddForm,
    parent: PersonKeys,
  ): Promise<HouseholdChild | undefined> {
    const record = await this.children.add(this.key, details, parent, type === 'Club');
    if (!record) return undefined;
    const child: Child & HouseholdChild = { ...record, Key: this.key };
    this.key = this.children.newKey();
    return child;
  }
}
