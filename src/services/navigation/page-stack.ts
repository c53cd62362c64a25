import { inject, Injectable, Injector, type Provider, signal } from '@angular/core';
import { loadCode } from '../overlays/load-code.ts';
import { Overlays } from '../overlays/overlays.ts';
import { closeOverlays } from './close-overlays.ts';
import { OpenPage } from './open-page.ts';
import { type LoadedPage, PageLoader } from './page-loader.ts';
import type { PageName, PageParameters } from './pages.ts';

export type StackElement = Pick<
  HTMLIonNavElement,
  | 'push'
  | 'pop'
  | 'popTo'
  | 'removeIndex'
  | 'setRoot'
  | 'getActive'
  | 'getByIndex'
  | 'getLength'
  | 'canGoBack'
>;

/** One stack of pages. Each page injects the stack that it is on. */
@Injectable()
export class PageStack {
  private readonly loader = inject(PageLoader);
  private readonly overlays = inject(Overlays);
  private readonly injector = inject(Injector);
  private pageProviders: readonly Provider[] = [];
  private resolveElement!: (element: StackElement) => void;
  private readonly element = new Promise<StackElement>(
    (resolve) => (this.resolveElement = resolve),
  );
  private resolveOpened!: () => void;
  /** Resolves when the first page shows. On a slow phone, the member may tap before that. */
  readonly firstPageShown = new Promise<void>((resolve) => (this.resolveOpened = resolve));
  /** Resolves when the latest `setRoot` has finished. */
  private rootChange: Promise<unknown> = Promise.resolve();
  private pushing = false;
  /** What covers the first page: nothing, a page that is sliding in or out, or a whole page. */
  readonly cover = signal<'none' | 'sliding' | 'whole'>('none');

  /** Call this once, from the widget that shows the stack. Each page gets its own providers. */
  attach(element: StackElement, pageProviders: readonly Provider[] = []): void {
    this.pageProviders = pageProviders;
    this.resolveElement(element);
  }

  /** Call this from the widget before its pages change. */
  onWillChange(): void {
    if (this.pushing || this.cover() !== 'none') this.cover.set('sliding');
  }

  /** Call this from the widget when its pages have changed. */
  async onDidChange(): Promise<void> {
    this.resolveOpened();
    this.cover.set((await this.canGoBack()) ? 'whole' : 'none');
  }

  get isPushing(): boolean {
    return this.pushing;
  }

  /** Opens a page above the others. A second tap while a page is opening does nothing. */
  push<N extends PageName>(name: N, parameters?: PageParameters<N>): Promise<boolean> {
    return this.pushNamed(name, parameters);
  }

  /**
   * For page names from the club's records. If there is no such page, it tells the member and
   * returns false.
   */
  async pushNamed(name: string, parameters?: object): Promise<boolean> {
    if (this.pushing) return false;
    this.pushing = true;
    try {
      const code = [
        this.loader.load(name, parameters),
        loadCode(() => import('./page-transition.ts')),
      ] as const;
      const [page, { slidePages }] = await this.overlays.withLoaderIfSlow(Promise.all(code));
      if (!page) {
        this.overlays.toast("This page isn't available yet.", { kind: 'info' });
        return false;
      }
      await closeOverlays();
      const stack = await this.element;
      await this.rootChange; // `skipIfBusy` would ignore a push while the first page is being added
      // Ionic uses the same animation when the page closes.
      return await stack.push(page.component, page.parameters, {
        skipIfBusy: true,
        delegate: this.newPage(),
        animationBuilder: slidePages,
      });
    } catch (failure) {
      void this.onDidChange(); // Ionic 9.0 doesn't report the end of a failed change
      this.overlays.reportFailure(name, failure);
      return false;
    } finally {
      this.pushing = false;
    }
  }

  /** Makes a page the only one of the stack. */
  async setRoot<N extends PageName>(name: N, parameters?: PageParameters<N>): Promise<boolean> {
    try {
      const page = await this.loader.load(name, parameters);
      if (!page) return false;
      await closeOverlays();
      return await this.showOnly(page);
    } catch (failure) {
      this.overlays.reportFailure(name, failure);
      return false;
    }
  }

  /** Like `setRoot`, but leaves overlays open. Tabs load their first page without a tap. */
  async showOnly(page: LoadedPage): Promise<boolean> {
    const stack = await this.element;
    const change = stack.setRoot(page.component, page.parameters, {
      animated: false,
      delegate: this.newPage(),
    });
    this.rootChange = change.catch(() => undefined);
    return change;
  }

  /** Goes back by one or more pages, but never closes the first. */
  async pop(pages = 1): Promise<boolean> {
    await closeOverlays();
    const stack = await this.element;
    const below = (await stack.getLength()) - 1 - pages;
    if (pages === 1) return (await stack.canGoBack()) && stack.pop({ skipIfBusy: true });
    return stack.popTo(Math.max(below, 0));
  }

  /** Closes pages that the member doesn't see: this one and those below it, but never the first. */
  async removeHidden(page: OpenPage, pages = 1): Promise<void> {
    const stack = await this.element;
    for (let last = (await stack.getLength()) - 1; last > 0; last--) {
      if ((await stack.getByIndex(last))?.delegate !== page) continue;
      const first = Math.max(last - pages + 1, 1);
      await stack.removeIndex(first, last - first + 1);
      return;
    }
  }

  /** Whether this page is the top one of the stack. */
  async isShowing(name: PageName): Promise<boolean> {
    const active = await (await this.element).getActive();
    return active !== undefined && active.component === (await this.loader.load(name))?.component;
  }

  async canGoBack(): Promise<boolean> {
    return (await this.element).canGoBack();
  }

  private newPage(): OpenPage {
    return new OpenPage(this.injector, this.pageProviders);
  }
}
