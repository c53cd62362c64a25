import type { DemoRecords } from './records.ts';

/**
 * The keys of the protected services. `leauge-api-key` isn't a typo: the app spells it like this.
 */
export function apiKeys(): DemoRecords {
  return {
    'LocalPlatform/ApiKey': {
      'group-session': 'local-group-key',
      'leauge-api-key': 'local-league-key',
    },
  };
}
