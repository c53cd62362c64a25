import { EnvironmentInjector, Injector, type Provider } from '@angular/core';
import { AngularDelegate } from '@ionic/angular/common';
import type { FrameworkDelegate } from '@ionic/core';
import { isPageVisible } from './page-visits.ts';

/**
 * A page on a stack. Ionic creates and removes the page's component through it, so it knows whether
 * the member still sees the page.
 */
export class OpenPage implements FrameworkDelegate {
  private readonly ionic: FrameworkDelegate;
  private element?: HTMLElement;
  private isClosed = false;

  /** The page can inject this object, and an own instance of each provider. */
  constructor(stack: Injector, providers: readonly Provider[]) {
    const injector = Injector.create({
      parent: stack,
      providers: [{ provide: OpenPage, useValue: this }, ...providers],
    });
    this.ionic = stack.get(AngularDelegate).create(stack.get(EnvironmentInjector), injector);
  }

  /** False once the member has closed the page, covered it with another or changed the tab. */
  get isVisible(): boolean {
    return !this.isClosed && (!this.element || isPageVisible(this.element));
  }

  async attachViewToDom(
    ...details: Parameters<FrameworkDelegate['attachViewToDom']>
  ): Promise<HTMLElement> {
    this.element = await this.ionic.attachViewToDom(...details);
    return this.element;
  }

  removeViewFromDom(container: unknown, element: unknown): Promise<void> {
    this.isClosed = true;
    return this.ionic.removeViewFromDom(container, element);
  }
}
