/*
 * Lays out one news item: its main picture, caption, title, facts and text, followed by its
 * further pictures. The parent passes the item in, and parts without a value are mostly left out
 * of the template.
 */
import { Component, computed, input } from '@angular/core';
import type { NewsItem, NewsPicture } from '../../../club/news/news-item.ts';
import { injectStoryFacts } from '../../../club/news/story-facts.ts';
import { Picture } from '../../../widgets/picture/picture.ts';

/** A news item with all its pictures. */
@Component({
  selector: 'club-news-article',
  imports: [Picture],
  template: `
    @if (item().ImageURL; as picture) {
      <club-picture whole [of]="picture" />
    }
    @if (item().ImageCaption; as caption) {
      <p class="muted">{{ caption }}</p>
    }
    <h2>{{ item().ImageTitle }}</h2>
    <p class="muted">{{ facts(item().Createddate, item().CategoryName) }}</p>
    <p class="text">{{ item().ImageDescription }}</p>
    @for (picture of otherPictures(); track $index) {
      @if (picture.ImageURL; as address) {
        <club-picture whole [of]="address" />
      }
      @if (picture.ImageCaption; as caption) {
        <p class="muted">{{ caption }}</p>
      }
      @if (picture.ImageDescription; as description) {
        <p class="text">{{ description }}</p>
      }
    }
  `,
  styleUrl: '../story.css',
})
export class NewsArticle {
  /**
   * Required, so the template can read its fields without a check for a missing item.
   */
  readonly item = input.required<NewsItem>();

  protected readonly facts = injectStoryFacts();
  /**
   * Object.values accepts a map as well as a list, so pictures stored either way come out as an
   * array. An item without further pictures gives an empty one.
   */
  protected readonly otherPictures = computed(() =>
    Object.values<NewsPicture>(this.item().OtherImages ?? []),
  );
}
