/*
 * Draws one video with its frame, title, facts and description. The player's address is an input
 * apart from the video, so a slide that is off the screen can keep its text while nothing plays.
 */
import { Component, input } from '@angular/core';
import type { ClubVideo } from '../../../club/news/club-video.ts';
import { injectStoryFacts } from '../../../club/news/story-facts.ts';
import { VideoFrame } from '../../../widgets/video/video-frame.ts';

/** A video with its title and description. */
@Component({
  selector: 'club-video-article',
  imports: [VideoFrame],
  template: `
    <club-video-frame [of]="player()" [name]="video().VideoTitle" />
    @if (video().VideoTitle; as title) {
      <h2>{{ title }}</h2>
      <p class="muted">{{ facts(video().Createddate, video().AssociatedActivity, ' ago') }}</p>
    }
    <p class="text">{{ video().VideoDescription }}</p>
  `,
  styleUrl: '../story.css',
})
export class VideoArticle {
  readonly video = input.required<ClubVideo>();
  /** URL of the player. Without it, the video doesn't play. */
  readonly player = input.required<string | undefined>();

  /**
   * Called in the title's block of the template, so a video without a title shows no date or
   * activity either.
   */
  protected readonly facts = injectStoryFacts();
}
