import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { SignUp } from '../../club/sign-up/sign-up.ts';
import { Field } from '../field/field.ts';

/** Who the newcomer is and how they will sign in: what every sign-up asks for. */
@Component({
  selector: 'club-newcomer-fields',
  imports: [Field],
  templateUrl: './newcomer-fields.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewcomerFields {
  /** Says who may sign up here. */
  readonly firstNameLabel = input.required<string>();

  protected readonly signUp = inject(SignUp);
  protected readonly form = this.signUp.form;
  protected readonly errors = this.signUp.errors;
}
