import { Component, computed, inject, input, signal } from '@angular/core';
import { afterPaint } from '../../phone/after-paint.ts';
import { SafeFrameUrls } from '../../phone/safe-frame-urls.ts';

/** Plays a video. Its space is reserved from the start, and stays grey if there is no video. */
@Component({
  selector: 'club-video-frame',
  template: `
    @if (canShowFrame() && player(); as player) {
      <iframe
        loading="lazy"
        allow="autoplay; fullscreen"
        sandbox="allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox allow-presentation"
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
})
export class VideoFrame {
  /** Address of the video's player. */
  readonly of = input.required<string | undefined>();
  readonly name = input<string>();

  private readonly frameUrls = inject(SafeFrameUrls);
  protected readonly player = computed(() => this.frameUrls.allow(this.of()));
  /**
   * Delays the frame until the text around it shows. On a slow phone, a frame takes 0.1 seconds.
   */
  protected readonly canShowFrame = signal(false);

  constructor() {
    void afterPaint().then(() => this.canShowFrame.set(true));
  }
}
