/*
 * Builds the slides for a story view: the opened item first, then the club's other active news.
 * The item that was passed in also supplies the club key for the live read, so it can be shown
 * before the others arrive. The slide index from StorySlides decides which item sets the heading
 * and gets shared.
 */
import { Component, computed, inject, input, viewChild } from '@angular/core';
import { ClubNews } from '../../../club/news/club-news.ts';
import { type ListedNews, readNews } from '../../../club/news/news-item.ts';
import { newsStory } from '../../../club/news/news-story.ts';
import type { SocialApp } from '../../../phone/social-share.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { StorySlides } from '../../../widgets/story-slides/story-slides.ts';
import { NewsArticle } from './news-article.ts';

/** One news item in full. A swipe shows the next one. */
@Component({
  selector: 'club-showeventsandnews',
  imports: [NewsArticle, StorySlides],
  template: `
    <club-story-slides
      nextLabel="More news"
      emptyHeading="News not available"
      [heading]="shown()?.CategoryName || 'News'"
      [stories]="items()"
      [shared]="story"
    >
      <ng-template let-slide>
        <club-news-article [item]="items()[slide]!" />
      </ng-template>
    </club-story-slides>
  `,
})
export class ShoweventsandnewsPage {
  /**
   * Undefined if the page is opened without an item. The list is then empty, and nothing is read.
   */
  readonly imgInfo = input<ListedNews>();

  private readonly news = inject(ClubNews);
  private readonly active = liveRead(() => {
    const parentClubKey = this.imgInfo()?.ParentClubKey;
    return parentClubKey && this.news.active(parentClubKey);
  });
  protected readonly items = computed(() => {
    const opened = this.imgInfo();
    if (!opened) return [];
    // The opened item is usually among the active ones too. Dropping it by key keeps it from
    // appearing twice.
    const others = (this.active() ?? []).filter(({ $key }) => $key !== opened.$key);
    return [readNews(opened), ...others];
  });

  /**
   * Undefined until the view exists, so shown starts from index 0, the opened item.
   */
  private readonly slides = viewChild(StorySlides);
  /** The item on the screen. */
  protected readonly shown = computed(() => this.items()[this.slides()?.index() ?? 0]);

  /**
   * An arrow function, because the template passes it on as a value and a method would lose its
   * this. It reads shown when called, so the story matches the slide at that moment.
   */
  protected readonly story = (app: SocialApp) => {
    const item = this.shown();
    return item && newsStory(item, app);
  };
}
