import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { readMemberAddresses } from '../../../club/sign-up/member-addresses.ts';
import { SignUp } from '../../../club/sign-up/sign-up.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { AcceptTerms } from '../../../widgets/sign-up/accept-terms.ts';
import { followErrors } from '../../../widgets/sign-up/follow-errors.ts';
import { NewcomerFields } from '../../../widgets/sign-up/newcomer-fields.ts';

/** The short sign-up that a club may choose: always a club member, at the club's first venue. */
@Component({
  selector: 'club-signupflow2',
  imports: [AcceptTerms, NewcomerFields],
  providers: [SignUp],
  templateUrl: './signupflow2.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Signupflow2Page {
  protected readonly signUp = inject(SignUp);
  private readonly navigation = inject(Navigation);
  private readonly memberAddresses = readMemberAddresses(
    inject(FirebaseService),
    this.signUp.parentClubKey,
  );

  constructor() {
    this.signUp.fill({ Gender: 'na', MedicalCondition: '-', Source: 'SignupFlow2' });
    followErrors(this.signUp.errors);
  }

  protected registerMember(): void {
    const venue = this.signUp.venues().find(({ IsEnable }) => IsEnable === true);
    const chosen = { type: this.signUp.parentClub() ? 'Club' : '', place: venue?.$key ?? '' };
    void this.signUp.register(chosen, { fault: 4000, success: 5000 }, this.memberAddresses);
  }

  protected doSign(): void {
    void this.navigation.push('login');
  }
}
