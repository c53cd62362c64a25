/*
 * Draws nothing until the tab has been near once, and keeps the tab's page stack in place from
 * then on. The stack is drawn if the page loader has the tab's component; otherwise, a notice
 * appears under the tab's title. Once the stack exists, its first page is awaited, and a loading
 * status shows next to it meanwhile.
 */
import { Component, computed, inject, input, linkedSignal, viewChild } from '@angular/core';
import { from } from 'rxjs';
import { liveRead } from '../../services/cloud/live-read.ts';
import { PageLoader } from '../../services/navigation/page-loader.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { PageStackView } from '../page-stack/page-stack-view.ts';
import type { SwipeTab } from './swipe-tab.ts';

/** The pages of one tab. They open when the member first gets near the tab, and then stay open. */
@Component({
  selector: 'club-tab-section',
  imports: [ListStatus, PageStackView],
  template: `
    @if (opened()) {
      @if (hasPage()) {
        <club-page-stack level="tab" [first]="tab().component" [parameters]="parameters()" />
        @if (page.state() === 'loading') {
          <main role="none"><club-list-status [of]="page" /></main>
        }
      } @else {
        <club-list-status [heading]="tab().title" icon="information">
          This page isn't available yet.
        </club-list-status>
      }
    }
  `,
})
export class TabSection {
  readonly tab = input.required<SwipeTab>();
  readonly isNear = input.required<boolean>();
  readonly parameters = input.required<object>();

  private readonly pages = inject(PageLoader);
  private readonly pageStack = viewChild(PageStackView);

  /**
   * Uses its own last result, which a plain computed value can't. If `isNear` goes from true to
   * false, `before.value` is true and the tab stays open. At the first run, `before` is undefined,
   * so a tab that starts far away stays closed.
   */
  protected readonly opened = linkedSignal<boolean, boolean>({
    source: this.isNear,
    computation: (near, before) => near || before?.value === true,
  });
  protected readonly hasPage = computed(() => this.pages.has(this.tab().component));
  /**
   * Undefined while the tab is closed or has no page, because the template then draws no stack.
   */
  readonly stack = computed(() => this.pageStack()?.stack);
  /** The tab's first page. On a slow connection, its code can take a while. */
  protected readonly page = liveRead(() => {
    const stack = this.stack();
    return stack && from(stack.firstPageShown);
  });
}
