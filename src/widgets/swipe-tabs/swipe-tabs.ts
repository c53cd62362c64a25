import {
  afterNextRender,
  afterRenderEffect,
  Component,
  computed,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  model,
  signal,
  viewChild,
  viewChildren,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { concatMap, filter, switchMap, timer } from 'rxjs';
import { whenIdle } from '../../phone/idle.ts';
import { PageLoader } from '../../services/navigation/page-loader.ts';
import type { PageStack } from '../../services/navigation/page-stack.ts';
import { PageVisits } from '../../services/navigation/page-visits.ts';
import { scrollEnds } from './scroll-ends.ts';
import type { SwipeTab } from './swipe-tab.ts';
import { TabSection } from './tab-section.ts';

/** Milliseconds. Even a slow phone has drawn the first tab by then. */
const PRELOAD_DELAY = 3000;

/** Pixels that a finger may move during a tap. */
const TAP_TOLERANCE = 8;

interface PositionedTab extends SwipeTab {
  readonly key: string;
  readonly position: number;
}

/**
 * Tabs that each have a stack of pages. Members swipe between them or tap their titles. Set
 * `selected` to change the tab from code.
 */
@Component({
  selector: 'club-swipe-tabs',
  imports: [TabSection],
  templateUrl: './swipe-tabs.html',
  styleUrl: './swipe-tabs.css',
})
export class SwipeTabs {
  readonly tabs = input.required<readonly SwipeTab[]>();
  /** Passed to the first page of every tab. */
  readonly parameters = input<object>({});
  /** The position of the visible tab. */
  readonly selected = model(0);

  private readonly visits = inject(PageVisits);
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private readonly sections = viewChild.required<ElementRef<HTMLElement>>('sections');
  private readonly shown = viewChildren(TabSection);

  protected readonly positionedTabs = computed(() => withKeys(this.tabs()));
  /**
   * Moving a section in the DOM would destroy its pages. So the sections keep this order, and CSS
   * changes their positions.
   */
  protected readonly inFixedOrder = computed(() =>
    this.positionedTabs().toSorted((one, other) => (one.key < other.key ? -1 : 1)),
  );
  /** The tab that a swipe has started to uncover. */
  protected readonly approached = signal<number | undefined>(undefined);
  /** The tab at which the last swipe ended, or the current one started. */
  protected readonly settled = signal(0);
  /** Where the app has scrolled to. Cleared when the browser has reported that position. */
  private scrolledTo?: number;
  /** The tab that a swipe has selected. The browser scrolls there by itself. */
  private swipedTo?: number;
  /** Whether the member is scrolling, with a finger or a wheel. A tap doesn't count. */
  protected isMoved = false;
  private pointerStart = 0;
  /** Reading positions earlier would force a layout while the page is still being built. */
  private readonly hasSize = signal(false);
  private readonly selectedKey = computed(() => this.positionedTabs()[this.selected()]?.key);

  /** The pages of the visible tab. Undefined if its page isn't available. */
  readonly selectedStack = computed<PageStack | undefined>(() =>
    this.shown()
      .find(({ tab }) => tab() === this.positionedTabs()[this.selected()])
      ?.stack(),
  );

  /** How much of the tab bar the tab's deeper pages cover. */
  readonly cover = computed(() => this.selectedStack()?.cover() ?? 'none');

  constructor() {
    // The scroll position is lost while another page covers the tabs, and when the screen rotates.
    const resized = new ResizeObserver(() => {
      this.hasSize.set(true);
      this.showSelected();
      this.showTitle();
    });
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const sections = this.sections().nativeElement;
      resized.observe(sections);
      scrollEnds(sections)
        .pipe(takeUntilDestroyed(destroyed))
        .subscribe(() => this.showSelected());
    });
    afterRenderEffect(() => {
      if (!this.hasSize()) return;
      if (this.selected() !== this.swipedTo) this.showSelected();
      this.showTitle();
    });
    afterRenderEffect(() => {
      if (this.selectedKey()) this.visits.markRevisited(this.sections().nativeElement);
    });
    destroyed.onDestroy(() => resized.disconnect());
    this.preloadPages();
  }

  /** Downloads the code of all tabs, one after the other, so that they open immediately. */
  private preloadPages(): void {
    const loader = inject(PageLoader);
    toObservable(this.tabs)
      .pipe(
        switchMap((tabs) => timer(PRELOAD_DELAY).pipe(concatMap(() => tabs))),
        filter(({ component }) => loader.has(component)),
        concatMap(({ component }) => whenIdle().then(() => loader.preload(component))),
        takeUntilDestroyed(),
      )
      // If a download fails, the tab tries again when it opens.
      .subscribe({ error: () => undefined });
  }

  /** Selects a tab as soon as a swipe has uncovered half of it. */
  protected onScroll(sections: HTMLElement): void {
    const { scrollLeft, clientWidth } = sections;
    // The browser also scrolls to show a focused control, even on a page that is sliding in or out.
    // Undo that, and ignore swipes on a deeper page.
    if (this.cover() !== 'none' || (!this.isMoved && scrollLeft !== this.scrolledTo)) {
      sections.scrollLeft = this.selected() * clientWidth;
      return;
    }
    const isByMember = scrollLeft !== this.scrolledTo;
    this.scrolledTo = undefined;
    if (!isByMember || !clientWidth) return;
    const index = scrollLeft / clientWidth;
    const nearest = this.limitToOneSwipe(Math.round(index));
    const direction = Math.abs(index - nearest) > 0.01 ? Math.sign(index - nearest) : 0;
    this.swipedTo = nearest;
    this.selected.set(nearest);
    this.approached.set(this.limitToOneSwipe(nearest + direction));
  }

  protected onPointerDown({ clientX }: PointerEvent): void {
    this.pointerStart = clientX;
    this.isMoved = true;
    this.settled.set(this.selected());
  }

  protected onPointerUp({ clientX }: PointerEvent): void {
    this.isMoved = Math.abs(clientX - this.pointerStart) > TAP_TOLERANCE;
  }

  /** Limits a position to the tabs next to the one where the swipe started. */
  protected limitToOneSwipe(position: number): number {
    return Math.min(Math.max(position, this.settled() - 1), this.settled() + 1);
  }

  protected onKeydown(event: KeyboardEvent): void {
    const last = this.tabs().length - 1;
    const to = {
      ArrowLeft: this.selected() - 1,
      ArrowRight: this.selected() + 1,
      Home: 0,
      End: last,
    }[event.key];
    if (to === undefined) return;
    event.preventDefault();
    this.selected.set(Math.min(Math.max(to, 0), last));
    (this.strip().nativeElement.children[this.selected()] as HTMLElement).focus({
      preventScroll: true,
    });
  }

  /**
   * Don't call this during a swipe. A quick swipe moves past its tab and then back. Scrolling at
   * the same time would make it end at another tab.
   */
  private showSelected(): void {
    this.swipedTo = undefined;
    const position = this.selected();
    this.settled.set(position);
    const sections = this.sections().nativeElement;
    // The right tab is already nearest. Scrolling now could move it under a finger.
    if (Math.round(sections.scrollLeft / sections.clientWidth) === position) return;
    sections.scrollLeft = position * sections.clientWidth;
    this.scrolledTo = sections.scrollLeft;
    this.isMoved = false;
  }

  private showTitle(): void {
    const strip = this.strip().nativeElement;
    const title = strip.children[this.selected()] as HTMLElement | undefined;
    if (title) strip.scrollLeft = title.offsetLeft - (strip.clientWidth - title.offsetWidth) / 2;
  }
}

/** Adds a number to each key, because a club can use the same page for several tabs. */
function withKeys(tabs: readonly SwipeTab[]): PositionedTab[] {
  return tabs.map((tab, position) => {
    const before = tabs.slice(0, position).filter(({ component }) => component === tab.component);
    return { ...tab, key: `${tab.component} ${before.length}`, position };
  });
}
