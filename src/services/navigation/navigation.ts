import { inject, Injectable, InjectionToken, Injector } from '@angular/core';
import { PageLoader } from './page-loader.ts';
import { PageStack } from './page-stack.ts';
import type { PageName, PageParameters } from './pages.ts';
import { Stacks } from './stacks.ts';

/** Closes the popover or modal that a page is shown in; a page on a stack has none. */
export const CLOSE_OVERLAY = new InjectionToken<(result?: unknown) => Promise<void>>(
  'close this overlay',
);

/**
 * How pages open each other, by registry name. Each page has the navigation of the stack it lies
 * on; a page in a popover or modal has that of the page which opened it.
 */
@Injectable()
export class Navigation {
  private readonly own = inject(PageStack);
  private readonly stacks = inject(Stacks);
  private readonly loader = inject(PageLoader);
  private readonly injector = inject(Injector);

  /** The app's outermost stack: its pages cover everything. */
  get root(): PageStack {
    return this.stacks.root;
  }

  /** The stack that holds the tab bar: its pages cover the tabs. */
  get main(): PageStack {
    return this.stacks.main;
  }

  /** Whether this page lies within a tab, and not over the tabs. */
  get isInTab(): boolean {
    return this.stacks.isOfTab(this.own);
  }

  push<N extends PageName>(name: N, parameters?: PageParameters<N>): Promise<boolean> {
    return this.own.push(name, parameters);
  }

  pushNamed(name: string, parameters?: object): Promise<boolean> {
    return this.own.pushNamed(name, parameters);
  }

  setRoot<N extends PageName>(name: N, parameters?: PageParameters<N>): Promise<boolean> {
    return this.own.setRoot(name, parameters);
  }

  pop(pages?: number): Promise<boolean> {
    return this.own.pop(pages);
  }

  /**
   * Begins anew after a finished action: every page of every stack goes, with its live reads, and
   * a new start page loads the club's and the member's records again.
   */
  async reset(): Promise<void> {
    await this.root.setRoot('InitialloadingPage');
  }

  /** Selects the tab whose page has this name, as a tap on its title would. */
  selectTab(component: string): boolean {
    return this.stacks.selectTab(component);
  }

  /** Opens a page as a small panel at the tapped control. */
  async openPopover<N extends PageName>(
    name: N,
    tap: Event,
    parameters?: PageParameters<N>,
  ): Promise<void> {
    const page = await this.loader.load(name, parameters);
    if (!page) return;
    const { PopoverController } = await import('@ionic/angular/popover-controller');
    const injector = Injector.create({
      parent: this.injector,
      providers: [
        PopoverController,
        { provide: CLOSE_OVERLAY, useValue: () => popover.dismiss().then(() => undefined) },
      ],
    });
    const popover = await injector.get(PopoverController).create({
      component: page.component,
      componentProps: page.parameters,
      event: tap,
      injector,
    });
    await popover.present();
  }

  /** Opens a page over the others and gives what it was closed with. */
  async openModal<Result, N extends PageName = PageName>(
    name: N,
    parameters?: PageParameters<N>,
  ): Promise<Result | undefined> {
    const page = await this.loader.load(name, parameters);
    if (!page) return undefined;
    const { ModalController } = await import('@ionic/angular/modal-controller');
    const injector = Injector.create({
      parent: this.injector,
      providers: [
        ModalController,
        {
          provide: CLOSE_OVERLAY,
          useValue: (result?: unknown) => modal.dismiss(result).then(() => undefined),
        },
      ],
    });
    const modal = await injector.get(ModalController).create({
      component: page.component,
      componentProps: page.parameters,
      injector,
    });
    // Asked after the dismissal, this would never resolve.
    const closed = modal.onDidDismiss<Result>();
    await modal.present();
    return (await closed).data;
  }
}

/** For a page shown in a popover or modal: closes it, with a result for who opened it. */
export function injectCloseOverlay(): (result?: unknown) => Promise<void> {
  return inject(CLOSE_OVERLAY, { optional: true }) ?? (() => Promise.resolve());
}
