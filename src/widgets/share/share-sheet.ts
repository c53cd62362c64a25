/*
 * Offers a fixed list of apps in an action sheet and passes the page's story to the one that is
 * chosen. The page calls `open`, a choice in the sheet leads to `share`, and that asks the page
 * for a story before it hands over to the phone's sharing service.
 */
import { Component, inject, input, viewChild } from '@angular/core';
import { type SharedStory, type SocialApp, SocialShare } from '../../phone/social-share.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { ActionSheet, type SheetAction } from '../action-sheet/action-sheet.ts';

/**
 * Lets the member choose an app to share with: `<club-share-sheet #share [story]="storyFor" />`.
 */
@Component({
  selector: 'club-share-sheet',
  imports: [ActionSheet],
  template: `
    <club-action-sheet heading="Share" staysOpen [actions]="apps" (chosen)="share($event)" />
  `,
})
export class ShareSheet {
  /** Returns what to share with an app, because some don't accept long texts. */
  readonly story = input.required<(app: SocialApp) => SharedStory | undefined>();

  private readonly overlays = inject(Overlays);
  private readonly sharing = inject(SocialShare);
  /**
   * Required, so reading it before the view exists throws. `open` can therefore only be called
   * once the component has rendered.
   */
  private readonly sheet = viewChild.required<ActionSheet<SocialApp>>(ActionSheet);

  protected readonly apps: readonly SheetAction<SocialApp>[] = [
    { name: 'WhatsApp', text: 'WhatsApp', icon: 'whatsapp' },
    { name: 'Facebook', text: 'Facebook', icon: 'facebook' },
    { name: 'Twitter', text: 'Twitter', icon: 'twitter' },
    { name: 'Instagram', text: 'Instagram', icon: 'instagram' },
    { name: 'Email', text: 'Email', icon: 'mail' },
  ];

  open(): void {
    this.sheet().open();
  }

  protected async share(app: SocialApp): Promise<void> {
    // The first call reads the input and the second runs the page's function, so the story is
    // built at the moment of the choice and for that app.
    const story = this.story()(app);
    // Without a story, the sharing service isn't called at all. Of its results, only "copied"
    // needs the toast, because the member then has to paste the text themselves.
    if (!story || (await this.sharing.share(app, story)) !== 'copied') return;
    this.overlays.toast(`Copied. You can paste it into ${app}.`, { duration: 4000 });
  }
}
