import { provideBrowserGlobalErrorListeners } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { PAGES } from '../services/navigation/pages.ts';
import { provideIonic } from './ionic.ts';
import { MyApp } from './my-app.ts';
import { pageRegistry } from './page-registry.ts';
import { fetchFirstPages } from './start-up/first-page.ts';

export function startApp(): Promise<unknown> {
  void fetchFirstPages(pageRegistry);
  return bootstrapApplication(MyApp, {
    providers: [
      provideBrowserGlobalErrorListeners(), // whatever nobody caught goes to the log
      provideIonic(),
      { provide: PAGES, useValue: pageRegistry },
    ],
  });
}
