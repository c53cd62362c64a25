import {
  type EnvironmentProviders,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';

/**
 * What the stacks of pages need of Ionic. Its own `provideIonicAngular` also brings the modals, the
 * popovers and the router into the first bundle, a fifth of it, and each start would wait for them.
 */
export function provideIonic(): EnvironmentProviders {
  const config = { mode: 'ios', useSetInputAPI: true, hardwareBackButton: false } as const;
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    AngularDelegate,
    provideAppInitializer(() => initialize(config)),
  ]);
}
