/*
 * Lists the club's videos from a live read and opens a tapped one on its own page. The records are
 * split once into a headline and the others, and both the player and the list derive from that
 * split, so a change in the database reaches them together.
 */
import { Component, computed, inject, input } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ClubNews } from '../../../club/news/club-news.ts';
import { type ListedVideo, videoFeed } from '../../../club/news/club-video.ts';
import { injectStoryFacts } from '../../../club/news/story-facts.ts';
import { embedAddress, videoPicture } from '../../../club/news/video-address.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';
import { VideoFrame } from '../../../widgets/video/video-frame.ts';

/** The club's videos: a player with the headline, then all others. */
@Component({
  selector: 'club-videomenueslisting',
  imports: [ListStatus, PageHeader, Picture, VideoFrame],
  templateUrl: './videomenueslisting.html',
  styleUrl: '../stories.css',
})
export class VediosPage {
  /** The page stack with the tab bar. Missing if the page was opened from a menu. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly news = inject(ClubNews);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);

  /**
   * Without a signed-in member there is no club to read from, and the feed is built from an empty
   * list.
   */
  protected readonly videos = liveRead(
    () => this.member && this.news.videos(this.member.parentClubKey),
  );
  protected readonly feed = computed(() => videoFeed(this.videos() ?? []));
  /** Has its player's address in place of the stored one, also when it is opened. */
  protected readonly headline = computed((): ListedVideo | undefined => {
    // The copy leaves the headline in the feed with its stored address, which the list below
    // tests.
    const { headline } = this.feed();
    return headline && { ...headline, VideoURL: embedAddress(headline.VideoURL ?? '') };
  });
  protected readonly shown = computed(() => {
    const { headline, others } = this.feed();
    // A headline without a stored address is left out. If it is the club's only video, the list is
    // empty.
    return headline?.VideoURL ? [headline, ...others] : others;
  });

  protected readonly facts = injectStoryFacts();
  protected readonly picture = videoPicture;

  protected show(video: ListedVideo): void {
    // Without a tab bar's stack, the app's own navigation opens the page.
    const stack = this.rootNavCtrl() ?? this.navigation;
    // The same video goes in twice: the page shows vidInfo first and shares vidInfoTemp while that
    // slide is on the screen.
    void stack.push('ShowvideofromlistPage', { vidInfo: video, vidInfoTemp: video });
  }
}
