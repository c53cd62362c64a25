import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { ClubNews } from '../../../club/news/club-news.ts';
import { type ListedNews, readNews } from '../../../club/news/news-item.ts';
import { newsStory } from '../../../club/news/news-story.ts';
import type { SocialApp } from '../../../phone/social-share.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShareSheet } from '../../../widgets/share/share-sheet.ts';
import { Slide } from '../../../widgets/slides/slide.ts';
import { Slides } from '../../../widgets/slides/slides.ts';
import { NewsArticle } from './news-article.ts';

/** One news item in full, and the club's others a swipe away. */
@Component({
  selector: 'club-showeventsandnews',
  imports: [EmptyList, Icon, NewsArticle, PageHeader, ShareSheet, Slide, Slides],
  templateUrl: './showeventsandnews.html',
  styleUrl: './showeventsandnews.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ShoweventsandnewsPage {
  readonly imgInfo = input<ListedNews>();

  private readonly news = inject(ClubNews);
  private readonly active = liveRead(() => {
    const parentClubKey = this.imgInfo()?.ParentClubKey;
    return parentClubKey && this.news.active(parentClubKey);
  });
  protected readonly items = computed(() => {
    const opened = this.imgInfo();
    if (!opened) return [];
    const others = (this.active() ?? []).filter(({ $key }) => $key !== opened.$key);
    return [readNews(opened), ...others];
  });

  private readonly slides = viewChild(Slides);
  /** The item on the screen. */
  protected readonly shown = computed(() => this.items()[this.slides()?.slideIndex() ?? 0]);

  protected readonly story = (app: SocialApp) => {
    const item = this.shown();
    return item && newsStory(item, app);
  };
}
