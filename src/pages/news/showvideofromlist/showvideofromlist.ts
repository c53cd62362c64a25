/*
 * Shows an opened video and the club's other active videos as slides, and builds the story to
 * share from the slide on the screen. The opened video comes in as an input and can be shown
 * before the others have loaded. Its club key starts the live read of the rest. The slide index
 * feeds back into the heading, the player and the story.
 */
import { Component, computed, inject, input, viewChild } from '@angular/core';
import { ClubNews } from '../../../club/news/club-news.ts';
import { type ListedVideo, readVideo } from '../../../club/news/club-video.ts';
import { embedAddress } from '../../../club/news/video-address.ts';
import { videoStory } from '../../../club/news/video-story.ts';
import type { SocialApp } from '../../../phone/social-share.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { StorySlides } from '../../../widgets/story-slides/story-slides.ts';
import { VideoArticle } from './video-article.ts';

/** One video. A swipe shows the next one. Only the one on the screen plays. */
@Component({
  selector: 'club-showvideofromlist',
  imports: [StorySlides, VideoArticle],
  template: `
    <club-story-slides
      nextLabel="More videos"
      emptyHeading="No Video Found"
      [heading]="shown()?.AssociatedActivity || 'Video'"
      [stories]="videos()"
      [shared]="story"
    >
      <ng-template let-slide>
        <club-video-article
          [video]="videos()[slide]!"
          [player]="slide === index() ? videos()[slide]!.player : undefined"
        />
      </ng-template>
    </club-story-slides>
  `,
})
export class ShowvideofromlistPage {
  readonly vidInfo = input<ListedVideo>();
  /** The video to share while the first slide is on the screen. */
  readonly vidInfoTemp = input<ListedVideo>();

  private readonly news = inject(ClubNews);
  private readonly records = liveRead(() => {
    const parentClubKey = this.vidInfo()?.ParentClubKey;
    return parentClubKey && this.news.videos(parentClubKey);
  });
  protected readonly videos = computed(() => {
    const opened = this.vidInfo();
    if (!opened) return [];
    // Only a strict true counts as active. The opened video is left out here because it is put in
    // front below, whether it is active or not.
    const others = (this.records() ?? []).filter(
      ({ $key, IsActive }) => IsActive === true && $key !== opened.$key,
    );
    return [readVideo(opened), ...others].map((video) => ({
      ...video,
      player: embedAddress(video.VideoURL ?? '', 'viewer'),
    }));
  });

  private readonly slides = viewChild(StorySlides);
  /**
   * The slides don't exist before the first rendering, so the first video counts as shown until
   * then.
   */
  protected readonly index = computed(() => this.slides()?.index() ?? 0);
  protected readonly shown = computed(() => this.videos()[this.index()]);

  protected readonly story = (app: SocialApp) => {
    const shown = this.shown();
    if (!shown) return undefined;
    // Stays undefined on later slides, which then share their own video with the player's address.
    const opened = this.index() === 0 ? readVideo(this.vidInfoTemp() ?? shown) : undefined;
    const records = this.records();
    // Searches all records, also inactive ones. Until they load, the shown video stands in;
    // afterwards a removed video has no stored address.
    const stored = records ? records.find(({ $key }) => $key === shown.$key) : shown;
    const story = {
      video: opened ?? shown,
      address: opened ? opened.VideoURL : shown.player,
      storedAddress: stored?.VideoURL,
    };
    return videoStory(story, app);
  };
}
