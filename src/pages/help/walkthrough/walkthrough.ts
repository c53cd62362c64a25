import { Component, inject, input, type OnInit } from '@angular/core';
import type { HelpConfig } from '../../../club/help/walkthrough.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { HelpSlides } from '../../../widgets/help-slides/help-slides.ts';

/** Introduces the app after the first sign-in on a phone, before the tab bar shows. */
@Component({
  selector: 'club-walkthrough',
  imports: [HelpSlides],
  templateUrl: './walkthrough.html',
  styleUrl: './walkthrough.css',
})
export class WalkthroughPage implements OnInit {
  readonly SlideData = input<readonly HelpConfig[]>([]);

  private readonly navigation = inject(Navigation);

  /** If a link opened the page, there are no slides. */
  ngOnInit(): void {
    if (!this.SlideData().length) this.skip();
  }

  protected skip(): void {
    void this.navigation.main.setRoot('TabsPage');
  }
}
