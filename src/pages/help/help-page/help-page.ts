/*
 * Reads the club's walkthrough as a live signal for the template to show as slides.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Walkthrough } from '../../../club/help/walkthrough.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { HelpSlides } from '../../../widgets/help-slides/help-slides.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Shows the walkthrough again. */
@Component({
  selector: 'club-help-page',
  imports: [HelpSlides, PageHeader],
  templateUrl: './help-page.html',
})
export class HelpPage {
  /**
   * Starts as an empty list, so the template has something to read before the slides arrive. The
   * club's key is read once, so another club needs a new page.
   */
  protected readonly slideData = toSignal(
    inject(Walkthrough).slides(inject(SharedServices).getParentclubKey()).pipe(retryOnRevisit()),
    { initialValue: [] },
  );
}
