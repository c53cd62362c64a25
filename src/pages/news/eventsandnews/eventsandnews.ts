import { Component, computed, inject, input } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ClubNews } from '../../../club/news/club-news.ts';
import { type ListedNews, newsFeed } from '../../../club/news/news-item.ts';
import { injectStoryFacts } from '../../../club/news/story-facts.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';

/** The club's news: the headline, then all others. */
@Component({
  selector: 'club-eventsandnews',
  imports: [ListStatus, PageHeader, Picture],
  templateUrl: './eventsandnews.html',
  styleUrl: '../stories.css',
})
export class NewsEvents {
  /**
   * Callers name their own page here, but it has no effect. The header decides by itself whether to
   * show.
   */
  readonly fromPage = input<string>();
  /** The page stack with the tab bar. Missing if the page was opened from a menu. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly news = inject(ClubNews);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);

  protected readonly items = liveRead(
    () => this.member && this.news.active(this.member.parentClubKey),
  );
  protected readonly feed = computed(() => newsFeed(this.items() ?? []));
  protected readonly shown = computed(() => {
    const { headline, others } = this.feed();
    return headline?.ImageTitle ? [headline, ...others] : others;
  });

  protected readonly facts = injectStoryFacts();

  protected show(item: ListedNews): void {
    const stack = this.rootNavCtrl() ?? this.navigation;
    void stack.push('ShoweventsandnewsPage', { imgInfo: item });
  }
}
