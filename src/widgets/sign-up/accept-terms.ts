import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { SignUp } from '../../club/sign-up/sign-up.ts';
import { InAppBrowser } from '../../phone/in-app-browser.ts';
import { Overlays } from '../../services/overlays/overlays.ts';

/** The newcomer's agreement to the club's terms, which can be read from here. */
@Component({
  selector: 'club-accept-terms',
  templateUrl: './accept-terms.html',
  styleUrl: './accept-terms.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AcceptTerms {
  /** Milliseconds for which a missing address is told. */
  readonly noticeTime = input.required<number>();

  protected readonly signUp = inject(SignUp);
  private readonly browser = inject(InAppBrowser);
  private readonly overlays = inject(Overlays);

  protected goToterm(): void {
    const address = this.signUp.parentClub()?.TermUrl;
    if (address) {
      this.browser.open(address);
      return;
    }
    this.overlays.toast(
      'It seems there is no term and condition url present under this parent club',
      { kind: 'info', duration: this.noticeTime() },
    );
  }
}
