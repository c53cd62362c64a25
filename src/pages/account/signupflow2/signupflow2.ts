/*
 * Shows a sign-up form and sends what was entered to `signUp.register`. The form starts from
 * `emptyForm`, with a few fields preset here. `SignUp` is provided by this component, so the page
 * gets its own instance, and the form takes its venues, its checks and its sending from that one.
 */
import { Component, inject, linkedSignal } from '@angular/core';
import { emptyForm } from '../../../club/sign-up/new-account.ts';
import type { SignUpForm } from '../../../club/sign-up/sign-up-checks.ts';
import { SignUp } from '../../../club/sign-up/sign-up.ts';
import { injectForm } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { AcceptTerms } from '../../../widgets/sign-up/accept-terms.ts';
import { NewcomerFields } from '../../../widgets/sign-up/newcomer-fields.ts';

/** The short sign-up that a club can choose. Everyone becomes a club member at its first venue. */
@Component({
  selector: 'club-signupflow2',
  imports: [AcceptTerms, ClubForm, NewcomerFields],
  providers: [SignUp],
  templateUrl: './signupflow2.html',
})
export class Signupflow2Page {
  protected readonly signUp = inject(SignUp);
  private readonly navigation = inject(Navigation);

  protected readonly form = injectForm<SignUpForm>({
    // `type` and `place` are linked signals. They are worked out again when the club or the venues
    // change, and can still be overwritten in between.
    initialValues: () => ({
      ...emptyForm,
      type: linkedSignal(() => (this.signUp.parentClub() ? 'Club' : '')),
      place: linkedSignal(() => this.firstVenue()),
      Gender: 'na',
      MedicalCondition: '-',
      Source: 'SignupFlow2',
    }),
    checks: this.signUp.checks,
    send: (entered) => this.signUp.register(entered, 5000),
    loader: 'Please wait',
    errorDuration: 4000,
  });

  protected doSign(): void {
    void this.navigation.push('login');
  }

  private firstVenue(): string {
    // Without an enabled venue the place is an empty text.
    return this.signUp.venues().find(({ IsEnable }) => IsEnable === true)?.$key ?? '';
  }
}
