import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { HelpConfig } from '../../../club/help/walkthrough.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { HelpSlides } from '../../../widgets/help-slides/help-slides.ts';

/** The first look around the app, between the first sign-in on a phone and the tab bar. */
@Component({
  selector: 'club-walkthrough',
  imports: [HelpSlides],
  templateUrl: './walkthrough.html',
  styleUrl: './walkthrough.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WalkthroughPage {
  readonly SlideData = input<readonly HelpConfig[]>([]);

  private readonly navigation = inject(Navigation);

  protected skip(): void {
    void this.navigation.setRoot('TabsPage');
  }
}
