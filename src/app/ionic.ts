import {
  type EnvironmentProviders,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';

/**
 * Provides the parts of Ionic that page stacks need. `provideIonicAngular` would also add modals,
 * popovers and the router to the first bundle. They would be a fifth of it and slow down every
 * start.
 */
export function provideIonic(): EnvironmentProviders {
  const config = { mode: 'ios', useSetInputAPI: true, hardwareBackButton: false } as const;
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    AngularDelegate,
    provideAppInitializer(() => initialize(config)),
  ]);
}
