/*
 * Lays out the inputs for name, email, password and phone, and binds each to a field object from
 * the page's form. The component keeps no values itself. The `autocomplete` hints let browsers
 * fill in known details and suggest a new password.
 */
import { Component, input } from '@angular/core';
import type { NewcomerForm } from '../../club/sign-up/new-account.ts';
import type { FormFields } from '../../services/forms/form.ts';
import { Field } from '../field/field.ts';

/** The fields that all sign-up pages share. */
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
})
export class NewcomerFields {
  /**
   * The fields belong to the calling page, so it can read what was typed without any output from
   * here.
   */
  readonly fields = input.required<FormFields<NewcomerForm>>();
  /** Differs between the pages, because some are only for parents. */
  readonly firstNameLabel = input.required<string>();
}
