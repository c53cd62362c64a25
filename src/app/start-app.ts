import { ErrorHandler } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/provide';
import { PAGES } from '../services/navigation/pages.ts';
import { MyApp } from './my-app.ts';
import { pageRegistry } from './page-registry.ts';

export function startApp(): Promise<unknown> {
  return bootstrapApplication(MyApp, {
    providers: [
      provideIonicAngular({ mode: 'ios', useSetInputAPI: true, hardwareBackButton: false }),
      { provide: PAGES, useValue: pageRegistry },
    ],
  });
}
