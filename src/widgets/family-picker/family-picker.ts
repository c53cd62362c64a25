import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';
import { Avatar } from '../avatar/avatar.ts';

/** Somebody of the family, with the reason why they can't be chosen, if there is one. */
interface Candidate {
  readonly key: string;
  readonly name: string;
  readonly unavailableReason?: string;
}

let pickers = 0;

/** Chooses for whom something is: `<club-family-picker [people]="people()" [(chosen)]="memberKey" />`. */
@Component({
  selector: 'club-family-picker',
  imports: [Avatar],
  templateUrl: './family-picker.html',
  styleUrl: './family-picker.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FamilyPicker {
  /** The member first, then the children. */
  readonly people = input.required<readonly Candidate[]>();
  /** The chosen person's key; empty while nobody is chosen. */
  readonly chosen = model('');

  /** Pages below this one may show a picker too. */
  protected readonly group = `family-picker-${pickers++}`;
}
