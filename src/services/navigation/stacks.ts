import { Injectable } from '@angular/core';
import type { PageStack } from './page-stack.ts';

/** The tab bar, as far as other pages and the back button ask of it. */
export interface TabContainer {
  selectTab(component: string): boolean;
  /** Selects the tab that the member came from, and gives false where there is none. */
  goBack(): boolean;
  readonly selectedStack: PageStack | undefined;
}

/** Where a stack lies: the app's outermost, the one that holds the tab bar, or within a tab. */
export type StackPlace = 'root' | 'main' | 'tab';

/** The stacks that show now: the app's own, the one that holds the tab bar, and the tabs'. */
@Injectable({ providedIn: 'root' })
export class Stacks {
  private rootStack?: PageStack;
  private mainStack?: PageStack;
  private tabs?: TabContainer;

  get root(): PageStack {
    return shown(this.rootStack);
  }

  /** On a page without a start page below it, such as the sign-in page after a sign-out, the root. */
  get main(): PageStack {
    return this.mainStack ?? this.root;
  }

  isOfTab(stack: PageStack): boolean {
    return stack !== this.rootStack && stack !== this.mainStack;
  }

  opened(stack: PageStack, place: StackPlace): void {
    if (place === 'root') this.rootStack = stack;
    if (place === 'main') this.mainStack = stack;
  }

  closed(stack: PageStack): void {
    if (this.mainStack === stack) this.mainStack = undefined;
    if (this.rootStack === stack) this.rootStack = undefined;
  }

  tabsOpened(tabs: TabContainer): void {
    this.tabs = tabs;
  }

  tabsClosed(tabs: TabContainer): void {
    if (this.tabs === tabs) this.tabs = undefined;
  }

  selectTab(component: string): boolean {
    return this.tabs?.selectTab(component) ?? false;
  }

  /**
   * Goes back on the foremost stack that has a page to go back to, else to the tab before, and gives
   * false where there is none. A stack that still goes back after an earlier press goes no further.
   */
  async goBack(): Promise<boolean> {
    for (const stack of [this.rootStack, this.mainStack, this.tabs?.selectedStack]) {
      if (!stack || !(await stack.canGoBack())) continue;
      await stack.pop();
      return true;
    }
    return this.tabs?.goBack() ?? false;
  }
}

function shown(stack: PageStack | undefined): PageStack {
  if (!stack) throw new Error('No pages are shown yet');
  return stack;
}
