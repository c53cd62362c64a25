import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { EMPTY } from 'rxjs';
import { ClubNews } from '../../../../../club/news/club-news.ts';
import { embedAddress } from '../../../../../club/news/video-address.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { webAddress } from '../../../../../phone/web-address.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

/** The club's headline video. */
@Component({
  selector: 'club-video-section',
  imports: [HomeSection],
  template: `
    <club-home-section
      [heading]="headline()?.VideoTitle"
      [filled]="headline() === undefined ? undefined : !!player()"
    >
      <iframe
        loading="lazy"
        allow="autoplay; fullscreen"
        [src]="player()"
        [title]="headline()?.VideoTitle"
      ></iframe>
    </club-home-section>
  `,
  styles: `
    iframe {
      display: block;
      width: 100%;
      height: 200px;
      border: 0;
      border-radius: var(--radius);
      background: var(--line);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoSection {
  private readonly member = inject(HomeRecords).member;
  private readonly sanitizer = inject(DomSanitizer);

  protected readonly headline = toSignal(
    this.member
      ? inject(ClubNews).headlineVideo(this.member.parentClubKey).pipe(keepLast())
      : EMPTY,
  );
  protected readonly player = computed((): SafeResourceUrl | undefined => {
    const address = webAddress(embedAddress(this.headline()?.VideoURL ?? ''));
    return address && this.sanitizer.bypassSecurityTrustResourceUrl(address);
  });
}
