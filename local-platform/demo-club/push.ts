import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/**
 * The club's apps at the push service, and the devices of its staff. Ana has two devices, and some
 * coaches have none.
 */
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
    [`DeviceToken/ParentClub/${demoKeys.parentClub}`]: phones('The office', "The manager's phone"),
    [`DeviceToken/Coach/${demoKeys.parentClub}`]: {
      [demoKeys.ben]: phones("Ben's phone"),
      [demoKeys.ana]: phones("Ana's phone", "Ana's tablet"),
    },
  };
}

/** The mailbox shows the token as the recipient. */
function phones(...tokens: string[]) {
  return listOf(
    'Phone',
    tokens.map((DeviceToken) => ({ DeviceToken })),
  );
}
