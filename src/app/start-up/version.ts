import type { AndroidVersion, IOSVersion } from '../../club/parent-club/parent-club.ts';

/** What the club asks of the app on one kind of phone. */
export interface VersionRule {
  readonly isSwitchedOn: boolean;
  readonly current: string;
  readonly isForced: boolean;
  /** What the phone's store knows the app by. */
  readonly storeIdentifier: string;
}

/** The club's record for Android or for iOS, which names its fields for the phone. */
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
 * Compares dotted versions part by part as whole numbers; a missing part counts as 0. A version
 * that doesn't begin with a digit can't be compared, so that nobody is asked to update for it.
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
