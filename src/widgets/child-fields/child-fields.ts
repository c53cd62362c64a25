/*
 * Groups the inputs for a child's name, date of birth and gender, then the parent's projected
 * content, then the emergency contact. All values live in the form fields that the parent passes
 * in. Paired inputs sit side by side and wrap when a column would get narrower than `--narrowest`:
 * 9rem by default, 15rem for the pair with the class `wide`.
 */
import { Component, input } from '@angular/core';
import type { NewChildForm } from '../../club/member/child/child-record.ts';
import { genders } from '../../club/member/genders.ts';
import type { FormFields } from '../../services/forms/form.ts';
import { Field } from '../field/field.ts';
import { MonthField } from '../month-field/month-field.ts';
import { Select } from '../select/select.ts';

/**
 * The fields for a child and for an emergency contact. The component's content goes between them.
 */
@Component({
  selector: 'club-child-fields',
  imports: [Field, MonthField, Select],
  template: `
    <div class="pair">
      <club-field label="First Name" autocomplete="off" [field]="fields().FirstName" />
      <club-field label="Last Name" autocomplete="off" [field]="fields().LastName" />
    </div>
    <div class="pair wide">
      <club-month-field label="DOB" [field]="fields().DOB" />
      <club-select label="Gender" [options]="genders" [field]="fields().Gender" />
    </div>
    <ng-content />
    <club-field
      label="Emergency Number"
      kind="phone"
      autocomplete="off"
      [field]="fields().EmergencyNumber"
    />
    <club-field
      label="Emergency Contact Name"
      autocomplete="off"
      [field]="fields().EmergencyContactName"
    />
  `,
  styles: `
    :host {
      display: block;
    }

    .pair {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, var(--narrowest, 9rem)), 1fr));
      column-gap: 12px;
    }

    .wide {
      --narrowest: 15rem;
    }
  `,
})
export class ChildFields {
  /**
   * One field per input, owned by the parent's form. Required, because the template reads them on
   * the first render.
   */
  readonly fields = input.required<FormFields<NewChildForm>>();

  /**
   * Makes the imported options available to the template.
   */
  protected readonly genders = genders;
}
