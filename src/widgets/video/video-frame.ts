import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { afterPaint } from '../../phone/after-paint.ts';
import { SafeFrameUrls } from '../../phone/safe-frame-urls.ts';

/** Plays a video. Its room is there before it is, and stays grey where there is nothing to play. */
@Component({
  selector: 'club-video-frame',
  template: `
    @if (isPlaceDrawn() && player(); as player) {
      <iframe
        loading="lazy"
        allow="autoplay; fullscreen"
        [src]="player"
        [title]="name() || 'Video'"
      ></iframe>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
      background: var(--line);
      aspect-ratio: 16 / 9;
    }

    iframe {
      display: block;
      width: 100%;
      height: 100%;
      border: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoFrame {
  /** Address of its player. */
  readonly of = input.required<string | undefined>();
  readonly name = input<string>();

  private readonly frameUrls = inject(SafeFrameUrls);
  protected readonly player = computed(() => this.frameUrls.allow(this.of()));
  /** A frame takes a slow phone a tenth of a second. The texts around it don't wait for that. */
  protected readonly isPlaceDrawn = signal(false);

  constructor() {
    void afterPaint().then(() => this.isPlaceDrawn.set(true));
  }
}
