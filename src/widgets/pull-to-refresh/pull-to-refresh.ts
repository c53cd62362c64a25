import {
  afterNextRender,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  output,
  signal,
} from '@angular/core';
import { Icon } from '../icon/icon.ts';

/** Pixels that the list has to move down. */
const REFRESH_DISTANCE = 56;

/**
 * For the top of a list that doesn't refresh by itself. Put its search field inside. Members pull
 * the list down to refresh it. For a mouse, a keyboard or a screen reader, there is a button.
 *
 *     <club-pull-to-refresh (refresh)="load()"><club-field kind="search" … /></club-pull-to-refresh>
 */
@Component({
  selector: 'club-pull-to-refresh',
  imports: [Icon],
  template: `
    <div class="pulled" [class.enough]="pulled() >= enough" [style.height.px]="pulled()">
      <club-icon name="refresh" [style.rotate.deg]="pulled() * 4" />
    </div>
    <div class="top">
      <div><ng-content /></div>
      <button type="button" class="icon-button" aria-label="Refresh" (click)="refresh.emit()">
        <club-icon name="refresh" />
      </button>
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .pulled {
      display: grid;
      place-items: center;
      overflow: hidden;
      color: var(--ink-soft);
    }

    .enough {
      color: var(--action);
    }

    .top {
      position: relative;
      display: flex;
      gap: 4px;
      align-items: flex-start;
    }

    .top > div {
      flex: 1;
      min-width: 0;
    }

    button {
      margin: 4px -8px 0 0;
      color: var(--action);
    }

    @media (hover: none) {
      button:not(:focus-visible) {
        position: absolute;
        clip-path: inset(50%);
      }
    }
  `,
})
export class PullToRefresh {
  readonly refresh = output();

  protected readonly enough = REFRESH_DISTANCE;
  protected readonly pulled = signal(0);
  /** Where the finger started. Undefined if the list wasn't scrolled to its top. */
  private start?: Touch;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const listeners = new AbortController();
    inject(DestroyRef).onDestroy(() => listeners.abort());
    afterNextRender(() => {
      const list = element.closest('main');
      const options = { passive: true, signal: listeners.signal };
      list?.addEventListener(
        'touchstart',
        ({ touches }) => (this.start = list.scrollTop <= 0 ? touches[0] : undefined),
        options,
      );
      list?.addEventListener('touchmove', ({ touches }) => this.pull(touches[0]!), options);
      list?.addEventListener('touchend', () => this.letGo(), options);
      list?.addEventListener('touchcancel', () => this.pulled.set(0), options);
    });
  }

  /** The list moves half as far as the finger. Ignores sideways swipes, which change the tab. */
  private pull({ clientX, clientY }: Touch): void {
    if (!this.start) return;
    const down = clientY - this.start.clientY;
    const sideways = Math.abs(clientX - this.start.clientX);
    if (!this.pulled() && sideways > Math.abs(down)) this.start = undefined;
    else this.pulled.set(Math.min(Math.max(down / 2, 0), REFRESH_DISTANCE + 16));
  }

  private letGo(): void {
    const isFarEnough = this.pulled() >= REFRESH_DISTANCE;
    this.pulled.set(0);
    if (isFarEnough) this.refresh.emit();
  }
}
