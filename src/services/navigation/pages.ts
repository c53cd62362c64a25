import { InjectionToken, type InputSignal, type Type } from '@angular/core';
import type { pageRegistry } from '../../app/page-registry.ts';

export interface PageEntry {
  /** The page's link is `/#/` and this. */
  readonly segment: string;
  /** Loads the module that exports the page's class. */
  readonly load: () => Promise<Record<string, unknown>>;
  /** Whether its link also works for people who aren't signed in. */
  readonly isPublic?: true;
}

/**
 * The app's pages by name. They are provided at start-up, because services must not import pages.
 */
export const PAGES = new InjectionToken<Readonly<Record<string, PageEntry>>>('the page registry');

type Registry = typeof pageRegistry;
export type PageName = keyof Registry;

type PageClass<N extends PageName> = Registry[N] extends {
  readonly load: () => Promise<infer Module>;
}
  ? N extends keyof Module
    ? Module[N]
    : never
  : never;

/** The inputs of the page's class. Each parameter is optional. */
export type PageParameters<N extends PageName> =
  PageClass<N> extends Type<infer Page>
    ? {
        readonly [K in keyof Page as Page[K] extends AnyInput ? K : never]?: ReturnType<
          Extract<Page[K], AnyInput>
        >;
      }
    : never;

// `InputSignal` is invariant, so no other type argument matches every input.
// eslint-disable-next-line @typescript-eslint/no-explicit-any
type AnyInput = InputSignal<any>;
