import type { DemoRecords } from './records.ts';

/** The keys of the services that don't answer everybody. The second is spelled so. */
export function apiKeys(): DemoRecords {
  return {
    'LocalPlatform/ApiKey': {
      'group-session': 'local-group-key',
      'leauge-api-key': 'local-league-key',
    },
  };
}
