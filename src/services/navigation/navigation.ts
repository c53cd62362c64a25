import {
  inject,
  Injectable,
  InjectionToken,
  Injector,
  runInInjectionContext,
  type Type,
} from '@angular/core';
import { loadCode } from '../overlays/load-code.ts';
import { Overlays } from '../overlays/overlays.ts';
import { OpenPage } from './open-page.ts';
import { PageLoader } from './page-loader.ts';
import { PageStack } from './page-stack.ts';
import type { PageName, PageParameters } from './pages.ts';
import { Stacks } from './stacks.ts';

/** Closes the popover or modal that shows a page. Pages on a stack don't have it. */
export const CLOSE_OVERLAY = new InjectionToken<(result?: unknown) => Promise<void>>(
  'close this overlay',
);

interface OverlayContent {
  readonly component: Type<unknown>;
  readonly componentProps: Record<string, unknown>;
  readonly injector: Injector;
}

type OverlayElement = HTMLIonPopoverElement | HTMLIonModalElement;

/**
 * Pages use this to open each other, by their names in the registry. It acts on the stack of the
 * page that injects it. In a popover or modal, that is the stack of the page that opened it.
 *
 * An answer can arrive after the member has left the page. What the page then does never changes
 * the page that the member sees: it can only close itself.
 */
@Injectable()
export class Navigation {
  private readonly page = inject(OpenPage);
  private readonly stack = inject(PageStack);
  private readonly stacks = inject(Stacks);
  private readonly loader = inject(PageLoader);
  private readonly overlays = inject(Overlays);
  private readonly injector = inject(Injector);
  private isOpening = false;

  /**
   * The app's outermost stack: its pages cover everything. What you do with it isn't checked, so
   * only use it right after a tap.
   */
  get root(): PageStack {
    return this.stacks.root;
  }

  /** The stack that holds the tab bar, for `rootNavCtrl`. Otherwise, use `pushOverTabs`. */
  get main(): PageStack {
    return this.stacks.main;
  }

  /** Whether this page is inside a tab. It's false for a page that covers the tabs. */
  get isInTab(): boolean {
    return this.stacks.isInTab(this.stack);
  }

  /** Whether this page is the first on its stack. Only correct while the page is being created. */
  get isFirst(): boolean {
    return !this.stack.isPushing;
  }

  push<N extends PageName>(name: N, parameters?: PageParameters<N>): Promise<boolean> {
    return this.pushNamed(name, parameters);
  }

  /** For page names from the club's records. Returns false if no page has opened. */
  async pushNamed(name: string, parameters?: object): Promise<boolean> {
    return this.page.isVisible && this.stack.pushNamed(name, parameters);
  }

  /** Opens a page that covers the tabs. */
  async pushOverTabs<N extends PageName>(
    name: N,
    parameters?: PageParameters<N>,
  ): Promise<boolean> {
    return this.page.isVisible && this.main.push(name, parameters);
  }

  async setRoot<N extends PageName>(name: N, parameters?: PageParameters<N>): Promise<boolean> {
    return this.page.isVisible && this.stack.setRoot(name, parameters);
  }

  /** Closes this page, and more below it if `pages` says so. */
  async pop(pages?: number): Promise<boolean> {
    if (this.page.isVisible) return this.stack.pop(pages);
    await this.stack.removeHidden(this.page, pages);
    return false;
  }

  /**
   * Starts the app's pages again, for example after a payment. This closes all pages and their live
   * reads, and loads the club's and the member's records again. If the member has moved on to
   * another page, it only closes this one, unless `evenIfLeft` is true.
   */
  async reset({ evenIfLeft = false } = {}): Promise<void> {
    if (evenIfLeft || this.page.isVisible) await this.root.setRoot('InitialloadingPage');
    else await this.pop();
  }

  /** Selects the tab whose page has this name, as a tap on its title would. */
  selectTab(component: string): boolean {
    return this.page.isVisible && this.stacks.selectTab(component);
  }

  /**
   * Selects the tab with this page. If the club has no such tab, or if this page covers the tabs,
   * the other page opens over this one.
   */
  async openTab(name: string): Promise<void> {
    if (!this.isInTab) await this.pushNamed(name);
    else if (this.page.isVisible && !this.selectTab(name)) await this.main.pushNamed(name);
  }

  /** Opens a page as a small panel at the tapped control. Screen readers read the label. */
  async openPopover<N extends PageName>(
    name: N,
    label: string,
    tap: Event,
    parameters?: PageParameters<N>,
  ): Promise<void> {
    await this.openOverlay(name, parameters, async (content) => {
      const { PopoverController } = await loadCode(
        () => import('@ionic/angular/popover-controller'),
      );
      const popovers = runInInjectionContext(content.injector, () => new PopoverController());
      const htmlAttributes = { role: 'dialog', 'aria-label': label };
      return popovers.create({ ...content, event: tap, htmlAttributes });
    });
  }

  /** Opens a page over the others. Returns the result that it was closed with. */
  async openModal<Result, N extends PageName = PageName>(
    name: N,
    parameters?: PageParameters<N>,
  ): Promise<Result | undefined> {
    const result = await this.openOverlay(name, parameters, async (content) => {
      const { ModalController } = await loadCode(() => import('@ionic/angular/modal-controller'));
      const modals = runInInjectionContext(content.injector, () => new ModalController());
      const modal = await modals.create(content);
      modal.addEventListener('willPresent', () => nameByHeading(modal), { once: true });
      return modal;
    });
    return result as Result | undefined;
  }

  /**
   * Returns the result that the overlay was closed with. Does nothing if one is already opening, or
   * if the member has left the page.
   */
  private async openOverlay(
    name: string,
    parameters: object | undefined,
    create: (content: OverlayContent) => Promise<OverlayElement>,
  ): Promise<unknown> {
    if (this.isOpening || !this.page.isVisible) return undefined;
    this.isOpening = true;
    try {
      const overlay = await this.overlays.withLoaderIfSlow(
        this.newOverlay(name, parameters, create),
      );
      if (!overlay) return undefined;
      // Called after the dismissal, this would never resolve (Ionic 9.0).
      const closed = overlay.onDidDismiss();
      await overlay.present();
      return closed.then(({ data }) => data);
    } catch (failure) {
      this.overlays.reportFailure(name, failure);
      return undefined;
    } finally {
      this.isOpening = false;
    }
  }

  private async newOverlay(
    name: string,
    parameters: object | undefined,
    create: (content: OverlayContent) => Promise<OverlayElement>,
  ): Promise<OverlayElement | undefined> {
    const page = await this.loader.load(name, parameters);
    if (!page) return undefined;
    const close = (result?: unknown) => overlay.dismiss(result).then(() => undefined);
    const injector = Injector.create({
      parent: this.injector,
      providers: [{ provide: CLOSE_OVERLAY, useValue: close }],
    });
    const overlay = await create({
      component: page.component,
      componentProps: page.parameters,
      injector,
    });
    return overlay;
  }
}

/**
 * Names the modal for screen readers. Ionic 9.0 only accepts a name before the page has a heading.
 */
function nameByHeading(modal: HTMLIonModalElement): void {
  const dialog = modal.shadowRoot?.querySelector('[role=dialog]');
  if (dialog) dialog.ariaLabel = modal.querySelector('h1')?.textContent.trim() || null;
}

/**
 * For a page in a popover or modal. Closes it, and returns the result to the page that opened it.
 */
export function injectCloseOverlay(): (result?: unknown) => Promise<void> {
  return inject(CLOSE_OVERLAY, { optional: true }) ?? (() => Promise.resolve());
}

/**
 * Goes back to the page below, or closes the popover or modal. If the app was opened with this
 * page, there is none below, and the app starts again. Use it for all buttons that leave a page.
 */
export function injectGoBack(): () => Promise<unknown> {
  const closeOverlay = inject(CLOSE_OVERLAY, { optional: true });
  const navigation = inject(Navigation);
  const { isFirst } = navigation;
  return () => {
    if (closeOverlay) return closeOverlay();
    return isFirst ? navigation.reset() : navigation.pop();
  };
}
