import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { NewcomerForm } from '../../club/sign-up/new-account.ts';
import type { FormFields } from '../../services/forms/form.ts';
import { Field } from '../field/field.ts';

/** Who the newcomer is and how they will sign in: what every sign-up asks for. */
@Component({
  selector: 'club-newcomer-fields',
  imports: [Field],
  template: `
    <club-field [label]="firstNameLabel()" autocomplete="given-name" [field]="fields().FirstName" />
    <club-field label="Last Name" autocomplete="family-name" [field]="fields().LastName" />
    <club-field label="Email" kind="email" autocomplete="email" [field]="fields().EmailID" />
    <club-field
      label="Password"
      kind="password"
      autocomplete="new-password"
      [field]="fields().Password"
    />
    <club-field label="Phone" kind="phone" autocomplete="tel" [field]="fields().PhoneNumber" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewcomerFields {
  readonly fields = input.required<FormFields<NewcomerForm>>();
  /** Says who may sign up here. */
  readonly firstNameLabel = input.required<string>();
}
