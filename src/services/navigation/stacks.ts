import { Injectable } from '@angular/core';
import type { PageStack } from './page-stack.ts';

/** What other pages and the back button need from the tab bar. */
export interface TabContainer {
  selectTab(component: string): boolean;
  /** Selects the tab that the member came from. Returns false if there is none. */
  goBack(): boolean;
  readonly selectedStack: PageStack | undefined;
}

/** The app's outermost stack, the one that holds the tab bar, or one inside a tab. */
export type StackLevel = 'root' | 'main' | 'tab';

/** Finds the stacks that are on the screen. */
@Injectable({ providedIn: 'root' })
export class Stacks {
  private rootStack?: PageStack;
  private mainStack?: PageStack;
  private tabs?: TabContainer;

  get root(): PageStack {
    return required(this.rootStack);
  }

  /** The root if no stack holds a tab bar, as on the sign-in page. */
  get main(): PageStack {
    return this.mainStack ?? this.root;
  }

  isInTab(stack: PageStack): boolean {
    return stack !== this.rootStack && stack !== this.mainStack;
  }

  register(stack: PageStack, place: StackLevel): void {
    if (place === 'root') this.rootStack = stack;
    if (place === 'main') this.mainStack = stack;
  }

  unregister(stack: PageStack): void {
    if (this.mainStack === stack) this.mainStack = undefined;
    if (this.rootStack === stack) this.rootStack = undefined;
  }

  registerTabs(tabs: TabContainer): void {
    this.tabs = tabs;
  }

  unregisterTabs(tabs: TabContainer): void {
    if (this.tabs === tabs) this.tabs = undefined;
  }

  selectTab(component: string): boolean {
    return this.tabs?.selectTab(component) ?? false;
  }

  /**
   * Goes back on the outermost stack that can, otherwise to the previous tab. Returns false if
   * neither is possible. A stack that is still going back after an earlier press goes no further.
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

function required(stack: PageStack | undefined): PageStack {
  if (!stack) throw new Error('No pages are shown yet');
  return stack;
}
