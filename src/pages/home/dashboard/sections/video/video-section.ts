/*
 * Shows the headline video in a home section. The section's filled state stays undefined while the
 * headline is undefined. After that, it depends on whether the video's address gives a player.
 */
import { Component, computed, inject } from '@angular/core';
import { embedAddress } from '../../../../../club/news/video-address.ts';
import { safeWebUrl } from '../../../../../phone/safe-web-url.ts';
import { VideoFrame } from '../../../../../widgets/video/video-frame.ts';
import { HomeSection } from '../../home-section.ts';
import { LowerSectionRecords } from '../../lower-section-records.ts';

/** The club's headline video. */
@Component({
  selector: 'club-video-section',
  imports: [HomeSection, VideoFrame],
  template: `
    <club-home-section
      [heading]="headline()?.VideoTitle"
      [filled]="headline() === undefined ? undefined : !!player()"
    >
      <div class="list">
        <club-video-frame [of]="player()" [name]="headline()?.VideoTitle" />
      </div>
    </club-home-section>
  `,
  styles: 'club-video-frame { border-radius: var(--radius); }',
})
export class VideoSection {
  protected readonly headline = inject(LowerSectionRecords).headlineVideo;
  /**
   * A headline without an address takes the same path as one with an address that can't be played.
   */
  protected readonly player = computed(() =>
    safeWebUrl(embedAddress(this.headline()?.VideoURL ?? '')),
  );
}
