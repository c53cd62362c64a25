import { inject, Injectable, reflectComponentType, type Type } from '@angular/core';
import { Overlays } from '../overlays/overlays.ts';
import { PAGES } from './pages.ts';

export interface LoadedPage {
  readonly component: Type<unknown>;
  /** Those of the given parameters that the page declares. One without a value leaves its default. */
  readonly parameters: Record<string, unknown>;
}

/** Finds pages by name and loads their code when they are first opened. */
@Injectable({ providedIn: 'root' })
export class PageLoader {
  private readonly pages = inject(PAGES);
  private readonly overlays = inject(Overlays);

  /** Whether a page of this name can be opened. */
  has(name: string): boolean {
    return Object.hasOwn(this.pages, name);
  }

  /** No value for a name that is unknown: it opens nothing. */
  async load(name: string, parameters: object = {}): Promise<LoadedPage | undefined> {
    const entry = this.has(name) ? this.pages[name] : undefined;
    if (!entry) {
      console.info(`There is no page "${name}"`);
      return undefined;
    }
    const component = (await entry.load())[name] as Type<unknown>;
    const declared = new Set(
      reflectComponentType(component)?.inputs.map((input) => input.templateName),
    );
    return {
      component,
      parameters: Object.fromEntries(
        Object.entries(parameters).filter(
          ([parameter, value]) => declared.has(parameter) && value !== undefined,
        ),
      ),
    };
  }

  /** Tells the member that a page has not opened: its code didn't arrive, or it has a fault. */
  tellFailure(name: string, failure: unknown): void {
    console.error(`"${name}" did not open`, failure);
    this.overlays.toast("We couldn't load this page. Please check your connection and try again.", {
      kind: 'error',
    });
  }
}
