/*
 * Builds the app's outermost view and turns on behaviour that spans pages. The constructor
 * installs the back button, deep link, focus, title, scrollbar and overlay handling first, and
 * only then begins start-up, so that it runs with all of them in place. The stack's first page
 * follows a signal of StartUp, whose state also decides whether the unreachable notice appears.
 */
import { Component, inject } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { filter, fromEvent, take } from 'rxjs';
import { BackButton } from '../services/navigation/back-button.ts';
import { DeepLink } from '../services/navigation/deep-link.ts';
import { managePageFocus } from '../services/navigation/page-focus.ts';
import { syncDocumentTitle } from '../services/navigation/page-title.ts';
import { guardClosingOverlays } from '../services/taps/double-tap.ts';
import { PageStackView } from '../widgets/page-stack/page-stack-view.ts';
import { trackScrollbarWidth } from './scrollbar-width.ts';
import { StartUp } from './start-up/start-up.ts';
import { Unreachable } from './start-up/unreachable.ts';

/** The root component. Its stack of pages is empty until start-up has finished. */
@Component({
  selector: 'club-app',
  imports: [IonApp, PageStackView, Unreachable],
  template: `
    <ion-app>
      <club-page-stack level="root" [first]="startUp.rootPage()" />
      @if (startUp.state() === 'unreachable') {
        <club-unreachable />
      }
    </ion-app>
  `,
})
export class MyApp {
  protected readonly startUp = inject(StartUp);

  constructor() {
    inject(BackButton).listen();
    inject(DeepLink).listen();
    managePageFocus();
    syncDocumentTitle();
    trackScrollbarWidth();
    guardClosingOverlays();
    void this.startUp.start();
    removeLogoAfterStart();
  }
}

/** The logo in index.html covers the start page, which has no content of its own. */
function removeLogoAfterStart(): void {
  // Ionic's lifecycle events don't bubble, so the document only sees them while capturing.
  // Entering club-initialloading doesn't count, and take(1) drops the listener after the first
  // other page.
  fromEvent(document, 'ionViewDidEnter', { capture: true })
    .pipe(
      filter(({ target }) => !(target as Element).matches('club-initialloading')),
      take(1),
    )
    .subscribe(() => document.getElementById('starting')?.remove());
}
