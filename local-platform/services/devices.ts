import type { Json, RecordTree } from '../database/record-tree.ts';

/** Notes a member's device as one of the platform's servers was told of it; once, however often. */
export function registerDevice(
  database: RecordTree,
  server: 'Nest' | 'GraphQL',
  memberKey: string,
  deviceId: string,
  device: Json,
): void {
  database.write(`LocalPlatform/Device/${server}/${keyOf(memberKey)}/${keyOf(deviceId)}`, device);
}

/** Tokens and ids come from outside and can hold what a key can't. */
function keyOf(id: string): string {
  return encodeURIComponent(id).replaceAll('.', '%2E') || 'unknown';
}
