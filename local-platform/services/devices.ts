import type { RecordTree } from '../database/record-tree.ts';

/** Registering a device again replaces its record. */
export function registerDevice(
  database: RecordTree,
  server: 'Nest' | 'GraphQL',
  memberKey: string,
  deviceId: string,
  device: object,
): void {
  database.write(`LocalPlatform/Device/${server}/${toKey(memberKey)}/${toKey(deviceId)}`, device);
}

/** Device ids and tokens can contain characters that aren't allowed in keys. */
function toKey(id: string): string {
  return encodeURIComponent(id).replaceAll('.', '%2E') || 'unknown';
}
