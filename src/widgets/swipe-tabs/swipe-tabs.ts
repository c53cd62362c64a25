import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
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
import type { SwipeTab } from './swipe-tab.ts';
import { TabSection } from './tab-section.ts';

/** Milliseconds. By then the first tab has drawn itself, also on a slow phone. */
const TIME_FOR_FIRST_TAB = 3000;

/** Pixels by which a finger may slip in a tap. */
const TAP = 8;

interface PlacedTab extends SwipeTab {
  readonly key: string;
  readonly position: number;
}

/**
 * Tabs with a stack of pages each. The member swipes between them or taps their titles; whoever
 * sets `selected` does the same.
 */
@Component({
  selector: 'club-swipe-tabs',
  imports: [TabSection],
  templateUrl: './swipe-tabs.html',
  styleUrl: './swipe-tabs.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SwipeTabs {
  readonly tabs = input.required<readonly SwipeTab[]>();
  /** Handed to the first page of every tab. */
  readonly parameters = input<object>({});
  /** Position of the tab that shows. */
  readonly selected = model(0);

  private readonly visits = inject(PageVisits);
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private readonly sections = viewChild.required<ElementRef<HTMLElement>>('sections');
  private readonly shown = viewChildren(TabSection);

  protected readonly placed = computed(() => withKeys(this.tabs()));
  /** Pages end when their element moves, so sections never do: only their place on the screen changes. */
  protected readonly inFixedOrder = computed(() =>
    this.placed().toSorted((one, other) => (one.key < other.key ? -1 : 1)),
  );
  /** The tab that a swipe has begun to uncover. */
  protected readonly approached = signal<number | undefined>(undefined);
  /** The tab at which the sections last stood still, or a finger took hold of them. */
  protected readonly settled = signal(0);
  /** Where the sections were scrolled to by the app, until that is reported. */
  private scrolledTo?: number;
  /** The tab that a swipe has selected. The browser brings it into place by itself. */
  private swipedTo?: number;
  /** Whether a finger or a wheel was the last to move the sections. A tap moves nothing. */
  protected isMoved = false;
  private heldAt = 0;
  /** Before, a question for places has the browser lay out a page that is still being built. */
  private readonly hasSize = signal(false);
  private readonly selectedKey = computed(() => this.placed()[this.selected()]?.key);

  /** The pages of the tab that shows; none where its page isn't available. */
  readonly selectedStack = computed<PageStack | undefined>(() =>
    this.shown()
      .find(({ tab }) => tab() === this.placed()[this.selected()])
      ?.stack(),
  );

  /** A deeper page of the tab covers the whole tab bar: its header and the titles make way. */
  readonly cover = computed(() => this.selectedStack()?.cover() ?? 'none');

  constructor() {
    // The sections lose their place while another page covers the tabs, and when the screen turns.
    const resized = new ResizeObserver(() => {
      this.hasSize.set(true);
      this.showSelected();
      this.showTitle();
    });
    afterNextRender(() => resized.observe(this.sections().nativeElement));
    afterRenderEffect(() => {
      if (!this.hasSize()) return;
      if (this.selected() !== this.swipedTo) this.showSelected();
      this.showTitle();
    });
    afterRenderEffect(() => {
      if (this.selectedKey()) this.visits.markRevisited(this.sections().nativeElement);
    });
    inject(DestroyRef).onDestroy(() => resized.disconnect());
    this.fetchPages();
  }

  /** The code of all tabs comes one after the other, so that each opens at its first tap. */
  private fetchPages(): void {
    const loader = inject(PageLoader);
    toObservable(this.tabs)
      .pipe(
        switchMap((tabs) => timer(TIME_FOR_FIRST_TAB).pipe(concatMap(() => tabs))),
        filter(({ component }) => loader.has(component)),
        concatMap(({ component }) => whenIdle().then(() => loader.load(component))),
        takeUntilDestroyed(),
      )
      // Code that doesn't arrive is asked for again when its tab opens.
      .subscribe({ error: () => undefined });
  }

  /** A tab is selected as soon as a swipe has uncovered half of it. */
  protected follow(sections: HTMLElement): void {
    const { scrollLeft, clientWidth } = sections;
    // The browser brings a control into view, also while its page still slides in or out. That is no
    // swipe, and none leads away from a deeper page.
    if (this.cover() !== 'none' || (!this.isMoved && scrollLeft !== this.scrolledTo)) {
      sections.scrollLeft = this.selected() * clientWidth;
      return;
    }
    const byMember = scrollLeft !== this.scrolledTo;
    this.scrolledTo = undefined;
    if (!byMember || !clientWidth) return;
    const index = scrollLeft / clientWidth;
    const nearest = this.inReach(Math.round(index));
    const aside = Math.abs(index - nearest) > 0.01 ? Math.sign(index - nearest) : 0;
    if (!aside) this.settled.set(nearest);
    this.swipedTo = nearest;
    this.selected.set(nearest);
    this.approached.set(this.inReach(nearest + aside));
  }

  protected takeHold({ clientX }: PointerEvent): void {
    this.heldAt = clientX;
    this.isMoved = true;
    this.settled.set(this.selected());
  }

  protected letGo({ clientX }: PointerEvent): void {
    this.isMoved = Math.abs(clientX - this.heldAt) > TAP;
  }

  /** How far towards a position one swipe leads, however quick it is. */
  protected inReach(position: number): number {
    return Math.min(Math.max(position, this.settled() - 1), this.settled() + 1);
  }

  protected walk(key: KeyboardEvent): void {
    const last = this.tabs().length - 1;
    const to = {
      ArrowLeft: this.selected() - 1,
      ArrowRight: this.selected() + 1,
      Home: 0,
      End: last,
    }[key.key];
    if (to === undefined) return;
    key.preventDefault();
    this.selected.set(Math.min(Math.max(to, 0), last));
    (this.strip().nativeElement.children[this.selected()] as HTMLElement).focus({
      preventScroll: true,
    });
  }

  /**
   * Not while a swipe goes on: a quick one shoots beyond its tab before it glides back there, and who
   * scrolls meanwhile sends it to another one.
   */
  protected showSelected(): void {
    this.swipedTo = undefined;
    const position = this.selected();
    const sections = this.sections().nativeElement;
    // Under a finger the sections stay where they are.
    if (Math.round(sections.scrollLeft / sections.clientWidth) === position) return;
    sections.scrollLeft = position * sections.clientWidth;
    this.scrolledTo = sections.scrollLeft;
    this.isMoved = false;
    this.settled.set(position);
  }

  private showTitle(): void {
    const strip = this.strip().nativeElement;
    const title = strip.children[this.selected()] as HTMLElement | undefined;
    if (title) strip.scrollLeft = title.offsetLeft - (strip.clientWidth - title.offsetWidth) / 2;
  }
}

/** A club may name one page in several tabs. */
function withKeys(tabs: readonly SwipeTab[]): PlacedTab[] {
  return tabs.map((tab, position) => {
    const before = tabs.slice(0, position).filter(({ component }) => component === tab.component);
    return { ...tab, key: `${tab.component} ${before.length}`, position };
  });
}
