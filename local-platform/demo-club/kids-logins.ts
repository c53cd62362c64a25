import type { KidsAppLogin } from '../../src/services/web/nest/nest-qvkids.ts';
import { kidsLoginPath } from '../services/nest/qvkids.ts';
import { demoKeys } from './keys.ts';
import type { DemoRecords } from './records.ts';

/** One child signs in to the kids' app already. */
export function kidsLogins(): DemoRecords {
  return {
    [kidsLoginPath(demoKeys.mia)]: { Id: 'login-mia', UserId: '48213' } satisfies KidsAppLogin,
  };
}
