import { Component, input, model } from '@angular/core';
import { Avatar } from '../avatar/avatar.ts';

/** A family member. `unavailableReason` says why they can't be chosen. */
interface Candidate {
  readonly key: string;
  readonly name: string;
  readonly unavailableReason?: string;
}

let pickers = 0;

/** Chooses a family member: `<club-family-picker [people]="people()" [(chosen)]="memberKey" />`. */
@Component({
  selector: 'club-family-picker',
  imports: [Avatar],
  templateUrl: './family-picker.html',
  styleUrl: './family-picker.css',
})
export class FamilyPicker {
  /** The member first, then the children. */
  readonly people = input.required<readonly Candidate[]>();
  /** The chosen person's key. Empty if nobody is chosen. */
  readonly chosen = model('');

  /** Unique, because covered pages can contain a picker too. */
  protected readonly group = `family-picker-${pickers++}`;
}
