import { inject, Injectable, signal } from '@angular/core';
import { Overlays } from '../overlays/overlays.ts';
import { closeOverlays } from './close-overlays.ts';
import { type LoadedPage, PageLoader } from './page-loader.ts';
import type { PageName, PageParameters } from './pages.ts';

/** What a stack asks of the element that shows its pages. */
export type StackElement = Pick<
  HTMLIonNavElement,
  'push' | 'pop' | 'popTo' | 'setRoot' | 'getActive' | 'getLength' | 'canGoBack'
>;

/** One stack of pages. Every page gets the stack it lies on by injection. */
@Injectable()
export class PageStack {
  private readonly loader = inject(PageLoader);
  private readonly overlays = inject(Overlays);
  private show!: (element: StackElement) => void;
  private readonly element = new Promise<StackElement>((resolve) => (this.show = resolve));
  private firstStands!: () => void;
  /** Resolves when the first page stands, which on a slow phone can be later than a tap. */
  readonly opened = new Promise<void>((resolve) => (this.firstStands = resolve));
  private pushing = false;
  /** What covers the first page: nothing, a page that slides over it or away, or a whole page. */
  readonly cover = signal<'none' | 'sliding' | 'whole'>('none');

  /** Called once by the widget that shows the stack. */
  shownBy(element: StackElement): void {
    this.show(element);
  }

  /** Called by the widget before its pages change. */
  changes(): void {
    if (this.pushing || this.cover() !== 'none') this.cover.set('sliding');
  }

  /** Called by the widget when its pages have changed. */
  async changed(): Promise<void> {
    this.firstStands();
    this.cover.set((await this.canGoBack()) ? 'whole' : 'none');
  }

  /** Whether a page is opening above the others. */
  get isPushing(): boolean {
    return this.pushing;
  }

  /** Opens a page above the others. A second tap while a page is opening does nothing. */
  push<N extends PageName>(name: N, parameters?: PageParameters<N>): Promise<boolean> {
    return this.pushNamed(name, parameters);
  }

  /** Opens a page whose name the club's records give. Gives false where there is no such page. */
  async pushNamed(name: string, parameters?: object): Promise<boolean> {
    if (this.pushing) return false;
    this.pushing = true;
    try {
      const code = [this.loader.load(name, parameters), import('./page-transition.ts')] as const;
      const [page, { slidePages }] = await this.overlays.withLoaderIfSlow(Promise.all(code));
      if (!page) return false;
      await closeOverlays();
      const stack = await this.element;
      await this.opened; // a tap on the first page would be lost while that is still being placed
      // Ionic slides the page away in the same manner.
      return await stack.push(page.component, page.parameters, {
        skipIfBusy: true,
        animationBuilder: slidePages,
      });
    } catch (failure) {
      void this.changed(); // nobody else tells that the change has ended
      this.loader.tellFailure(name, failure);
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
      this.loader.tellFailure(name, failure);
      return false;
    }
  }

  /** Leaves what lies over the pages: a tab opens its first page when nobody may have tapped. */
  async showOnly(page: LoadedPage): Promise<boolean> {
    const stack = await this.element;
    return stack.setRoot(page.component, page.parameters, { animated: false });
  }

  /** Goes back by one page or several, never beyond the first. */
  async pop(pages = 1): Promise<boolean> {
    await closeOverlays();
    const stack = await this.element;
    const below = (await stack.getLength()) - 1 - pages;
    if (pages === 1) return (await stack.canGoBack()) && stack.pop({ skipIfBusy: true });
    return stack.popTo(Math.max(below, 0));
  }

  /** Whether this page is the one before the member, of all that lie on the stack. */
  async shows(name: PageName): Promise<boolean> {
    const active = await (await this.element).getActive();
    return active !== undefined && active.component === (await this.loader.load(name))?.component;
  }

  async canGoBack(): Promise<boolean> {
    return (await this.element).canGoBack();
  }
}
