import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ClubNews } from '../../../club/news/club-news.ts';
import { type ListedNews, newsFeed } from '../../../club/news/news-item.ts';
import { timeAgo } from '../../../services/calendar/time-ago.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';

/** What the club has to tell: its headline, then the rest. */
@Component({
  selector: 'club-eventsandnews',
  imports: [ListStatus, PageHeader, Picture],
  templateUrl: './eventsandnews.html',
  styleUrl: '../stories.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewsEvents {
  /** Those who open the page say from where; the header shows wherever the tabs don't. */
  readonly fromPage = input<string>();
  /** The stack that holds the tab bar; a menu passes none. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly news = inject(ClubNews);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);

  protected readonly items = liveRead(
    () => this.member && this.news.active(this.member.parentClubKey),
  );
  protected readonly feed = computed(() => newsFeed(this.items() ?? []));
  protected readonly titles = computed(() => {
    const { headline, others } = this.feed();
    return headline?.ImageTitle ? [headline, ...others] : others;
  });

  protected readonly age = timeAgo;

  protected show(item: ListedNews): void {
    const stack = this.rootNavCtrl() ?? this.navigation;
    void stack.push('ShoweventsandnewsPage', { imgInfo: item });
  }
}
