import { demoKeys } from './keys.ts';
import type { DemoRecords } from './records.ts';

/** With which apps the push service knows the club. */
export function pushApps(): DemoRecords {
  return {
    [`LocalPlatform/PushApp/${demoKeys.parentClub}`]: {
      Id: '1',
      FirebaseParentClubKey: demoKeys.parentClub,
      AndroidAppId: 'local-android-app',
      IOSAppId: 'local-ios-app',
      AndroidSenderId: '1',
      IOSSenderId: '1',
    },
  };
}
