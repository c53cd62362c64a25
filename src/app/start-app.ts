/*
 * Starts the app: requests the home code, then bootstraps `MyApp` with Ionic and the page
 * registry.
 */
import { provideBrowserGlobalErrorListeners } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { PAGES } from '../services/navigation/pages.ts';
import { provideIonic } from './ionic.ts';
import { MyApp } from './my-app.ts';
import { pageRegistry } from './page-registry.ts';
import { preloadHomeCode } from './start-up/first-page-preloader.ts';

export function startApp(): Promise<unknown> {
  // Called first and not awaited, so that this work can overlap with the bootstrap instead of
  // delaying it.
  void preloadHomeCode();
  return bootstrapApplication(MyApp, {
    providers: [
      provideBrowserGlobalErrorListeners(), // logs uncaught errors
      provideIonic(),
      { provide: PAGES, useValue: pageRegistry },
    ],
  });
}
