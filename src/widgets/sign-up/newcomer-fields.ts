import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { NewcomerForm } from '../../club/sign-up/new-account.ts';
import type { Entries } from '../../services/forms/form.ts';
import { Field } from '../field/field.ts';

/** Who the newcomer is and how they will sign in: what every sign-up asks for. */
@Component({
  selector: 'club-newcomer-fields',
  imports: [Field],
  template: `
    <club-field
      [label]="firstNameLabel()"
      autocomplete="given-name"
      [entry]="entries().FirstName"
    />
    <club-field label="Last Name" autocomplete="family-name" [entry]="entries().LastName" />
    <club-field label="Email" kind="email" autocomplete="email" [entry]="entries().EmailID" />
    <club-field
      label="Password"
      kind="password"
      autocomplete="new-password"
      [entry]="entries().Password"
    />
    <club-field label="Phone" kind="phone" autocomplete="tel" [entry]="entries().PhoneNumber" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewcomerFields {
  readonly entries = input.required<Entries<NewcomerForm>>();
  /** Says who may sign up here. */
  readonly firstNameLabel = input.required<string>();
}
