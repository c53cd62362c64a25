import { inject, Injectable, reflectComponentType, type Type } from '@angular/core';
import { loadCode } from '../overlays/load-code.ts';
import { PAGES } from './pages.ts';

export interface LoadedPage {
  readonly component: Type<unknown>;
  /** Only those that the page declares. Undefined ones are left out, so that defaults apply. */
  readonly parameters: Record<string, unknown>;
}

/** Finds pages by name and loads their code when they are first opened. */
@Injectable({ providedIn: 'root' })
export class PageLoader {
  private readonly pages = inject(PAGES);

  has(name: string): boolean {
    return Object.hasOwn(this.pages, name);
  }

  /**
   * Downloads the page's code in advance. Rejects if that fails, but never reloads the app as `load`
   * can.
   */
  async preload(name: string): Promise<void> {
    await this.pages[name]?.load();
  }

  /** Returns undefined if no page has this name. */
  async load(name: string, parameters: object = {}): Promise<LoadedPage | undefined> {
    const entry = this.has(name) ? this.pages[name] : undefined;
    if (!entry) {
      console.info(`There is no page "${name}"`);
      return undefined;
    }
    const component = (await loadCode(entry.load))[name] as Type<unknown>;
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
}
