import { Component, inject, input } from '@angular/core';
import { InAppBrowser } from '../../phone/in-app-browser.ts';
import type { FormField } from '../../services/forms/form.ts';
import { Overlays } from '../../services/overlays/overlays.ts';

/** The checkbox for the club's terms, with a link to them. */
@Component({
  selector: 'club-accept-terms',
  templateUrl: './accept-terms.html',
  styleUrl: './accept-terms.css',
})
export class AcceptTerms {
  readonly field = input.required<FormField<boolean>>();
  /** Address of the terms. Empty if the club has none. */
  readonly address = input<string>();
  /** Milliseconds for which the toast about missing terms shows. */
  readonly toastDuration = input.required<number>();

  private readonly browser = inject(InAppBrowser);
  private readonly overlays = inject(Overlays);

  protected openTerms(): void {
    const address = this.address();
    if (address) {
      this.browser.open(address, 'Terms and conditions');
      return;
    }
    this.overlays.toast("The club hasn't added its terms yet.", {
      kind: 'info',
      duration: this.toastDuration(),
    });
  }
}
