import { ChangeDetectionStrategy, Component, inject, input, type OnInit } from '@angular/core';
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
export class WalkthroughPage implements OnInit {
  readonly SlideData = input<readonly HelpConfig[]>([]);

  private readonly navigation = inject(Navigation);

  /** Opened by a link it has nothing to show. */
  ngOnInit(): void {
    if (!this.SlideData().length) this.skip();
  }

  protected skip(): void {
    void this.navigation.main.setRoot('TabsPage');
  }
}
