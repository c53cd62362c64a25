import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ClubNews } from '../../../club/news/club-news.ts';
import { type ListedVideo, videoFeed } from '../../../club/news/club-video.ts';
import { embedAddress, videoPicture } from '../../../club/news/video-address.ts';
import { timeAgo } from '../../../services/calendar/time-ago.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';
import { VideoFrame } from '../../../widgets/video/video-frame.ts';

/** The club's videos: its headline to play at once, then the others. */
@Component({
  selector: 'club-videomenueslisting',
  imports: [ListStatus, PageHeader, Picture, VideoFrame],
  templateUrl: './videomenueslisting.html',
  styleUrl: '../stories.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VediosPage {
  /** The stack that holds the tab bar; a menu passes none. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly news = inject(ClubNews);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);

  protected readonly videos = liveRead(
    () => this.member && this.news.videos(this.member.parentClubKey),
  );
  protected readonly feed = computed(() => videoFeed(this.videos() ?? []));
  /** The headline is handed on with the address that plays it. */
  protected readonly headline = computed((): ListedVideo | undefined => {
    const { headline } = this.feed();
    return headline && { ...headline, VideoURL: embedAddress(headline.VideoURL ?? '') };
  });
  protected readonly shown = computed(() => {
    const { headline, others } = this.feed();
    return headline?.VideoURL ? [headline, ...others] : others;
  });

  protected readonly age = timeAgo;
  protected readonly picture = videoPicture;

  protected show(video: ListedVideo): void {
    const stack = this.rootNavCtrl() ?? this.navigation;
    void stack.push('ShowvideofromlistPage', { vidInfo: video, vidInfoTemp: video });
  }
}
