import type { AndroidVersion, IOSVersion } from '../../club/parent-club/parent-club.ts';

/** The club's version check for Android or iOS. */
export interface VersionRule {
  readonly isSwitchedOn: boolean;
  readonly current: string;
  readonly isForced: boolean;
  /** See `AppStore.openPage`. */
  readonly storeIdentifier: string;
}

/** Most field names in the record end with the platform: `CurrentVersionIOS`. */
export function versionRule(
  record: AndroidVersion & IOSVersion,
  phone: 'Android' | 'IOS',
): VersionRule {
  return {
    isSwitchedOn: record[`VersionSwitch${phone}` as const] === true,
    current: String(record[`CurrentVersion${phone}` as const] ?? ''),
    isForced: record[`IsForceUpdate${phone}` as const] === true,
    storeIdentifier: record.appURL ?? '',
  };
}

/**
 * Compares versions such as "1.0.10" number by number. A missing number counts as 0. Returns false
 * if a version doesn't start with a digit, so that nobody has to update because of a typing error.
 */
export function isOutdated(installed: string, current: string): boolean {
  const installedParts = versionParts(installed);
  const currentParts = versionParts(current);
  if (!installedParts || !currentParts) return false;
  const differing = currentParts.findIndex((part, index) => part !== (installedParts[index] ?? 0));
  return differing >= 0 && (installedParts[differing] ?? 0) < (currentParts[differing] ?? 0);
}

function versionParts(version: string): number[] | undefined {
  return /^\d+(\.\d+)*/.exec(version)?.[0].split('.').map(Number);
}
