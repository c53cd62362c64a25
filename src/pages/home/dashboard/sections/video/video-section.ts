import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { ClubNews } from '../../../../../club/news/club-news.ts';
import { embedAddress } from '../../../../../club/news/video-address.ts';
import { webAddress } from '../../../../../phone/web-address.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { VideoFrame } from '../../../../../widgets/video/video-frame.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

/** The club's headline video. */
@Component({
  selector: 'club-video-section',
  imports: [HomeSection, VideoFrame],
  template: `
    <club-home-section
      [heading]="headline()?.VideoTitle"
      [filled]="headline() === undefined ? undefined : !!player()"
    >
      <club-video-frame [of]="player()" [name]="headline()?.VideoTitle" />
    </club-home-section>
  `,
  styles: `
    club-video-frame {
      height: 200px;
      border-radius: var(--radius);
      aspect-ratio: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoSection {
  private readonly member = inject(HomeRecords).member;

  protected readonly headline = toSignal(
    this.member
      ? inject(ClubNews).headlineVideo(this.member.parentClubKey).pipe(keepLast())
      : EMPTY,
  );
  protected readonly player = computed(() =>
    webAddress(embedAddress(this.headline()?.VideoURL ?? '')),
  );
}
