import { InjectionToken, type InputSignal, type Type } from '@angular/core';
import type { pageRegistry } from '../../app/page-registry.ts';

/** One page of the app: its deep-link segment and the module that holds its class. */
export interface PageEntry {
  readonly segment: string;
  readonly load: () => Promise<Record<string, unknown>>;
  /** Whether a link opens it also for somebody who isn't signed in. */
  readonly isPublic?: true;
}

/** The app's pages by name, handed in at start-up so that no service knows a page. */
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

/** A page's inputs are its parameters. */
export type PageParameters<N extends PageName> =
  PageClass<N> extends Type<infer Page>
    ? {
        readonly [K in keyof Page as Page[K] extends AnyInput ? K : never]?: ReturnType<
          Extract<Page[K], AnyInput>
        >;
      }
    : never;

// An input is neither of a wider nor of a narrower type than the next one.
// eslint-disable-next-line @typescript-eslint/no-explicit-any
type AnyInput = InputSignal<any>;
