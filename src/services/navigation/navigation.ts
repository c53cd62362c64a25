import {
  inject,
  Injectable,
  InjectionToken,
  Injector,
  runInInjectionContext,
  type Type,
} from '@angular/core';
import { Overlays } from '../overlays/overlays.ts';
import { PageLoader } from './page-loader.ts';
import { PageStack } from './page-stack.ts';
import type { PageName, PageParameters } from './pages.ts';
import { Stacks } from './stacks.ts';

/** Closes the popover or modal that a page is shown in; a page on a stack has none. */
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
 * How pages open each other, by registry name. Each page has the navigation of the stack it lies
 * on; a page in a popover or modal has that of the page which opened it.
 */
@Injectable()
export class Navigation {
  private readonly own = inject(PageStack);
  private readonly stacks = inject(Stacks);
  private readonly loader = inject(PageLoader);
  private readonly overlays = inject(Overlays);
  private readonly injector = inject(Injector);
  private isOpening = false;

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

  /** Whether this page has none below it on its stack. Only a page that is being created may ask. */
  get isFirst(): boolean {
    return !this.own.isPushing;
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
    await this.openOverlay(name, parameters, async (content) => {
      const { PopoverController } = await import('@ionic/angular/popover-controller');
      const popovers = runInInjectionContext(content.injector, () => new PopoverController());
      return popovers.create({ ...content, event: tap });
    });
  }

  /** Opens a page over the others and gives what it was closed with. */
  async openModal<Result, N extends PageName = PageName>(
    name: N,
    parameters?: PageParameters<N>,
  ): Promise<Result | undefined> {
    const result = await this.openOverlay(name, parameters, async (content) => {
      const { ModalController } = await import('@ionic/angular/modal-controller');
      const modals = runInInjectionContext(content.injector, () => new ModalController());
      const modal = await modals.create(content);
      modal.addEventListener('willPresent', () => nameByHeading(modal), { once: true });
      return modal;
    });
    return result as Result | undefined;
  }

  /** Gives what the overlay was closed with. A second tap while one is opening does nothing. */
  private async openOverlay(
    name: string,
    parameters: object | undefined,
    create: (content: OverlayContent) => Promise<OverlayElement>,
  ): Promise<unknown> {
    if (this.isOpening) return undefined;
    this.isOpening = true;
    try {
      const overlay = await this.overlays.withLoaderIfSlow(
        this.newOverlay(name, parameters, create),
      );
      if (!overlay) return undefined;
      // Asked after the dismissal, this would never resolve.
      const closed = overlay.onDidDismiss();
      await overlay.present();
      return closed.then(({ data }) => data);
    } catch (failure) {
      this.loader.tellFailure(name, failure);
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

/** What a screen reader calls the modal. Ionic takes a name only before the page is there. */
function nameByHeading(modal: HTMLIonModalElement): void {
  const dialog = modal.shadowRoot?.querySelector('[role=dialog]');
  if (dialog) dialog.ariaLabel = modal.querySelector('h1')?.textContent.trim() || null;
}

/** For a page shown in a popover or modal: closes it, with a result for who opened it. */
export function injectCloseOverlay(): (result?: unknown) => Promise<void> {
  return inject(CLOSE_OVERLAY, { optional: true }) ?? (() => Promise.resolve());
}

/**
 * The way back, for a page's own buttons as for its header: to the page below or, where the app was
 * opened with this page, to the start. It closes a popover or modal.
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
