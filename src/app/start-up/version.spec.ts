/*
 * Checks the comparison of two versions and the choice of a platform's fields, with plain values
 * and without Angular.
 */
import { isOutdated, versionRule } from './version.ts';

// 1.0.9 and 1.0.10 first differ in the third number, and 9 < 10, although the text "1.0.9" would
// sort last. `1.0.0-rc1` counts as 1.0.0, because reading stops at the hyphen.
it.each([
  { installed: '1.0.9', current: '1.0.10', outdated: true },
  { installed: '1.0.10', current: '1.0.9', outdated: false },
  { installed: '3.1.0', current: '3.0.12', outdated: false },
  { installed: '2.0', current: '1.0.0', outdated: false },
  { installed: '1.0.0', current: '2.0', outdated: true },
  { installed: '1.4', current: '1.4.0', outdated: false },
  { installed: '1.4', current: '1.4.1', outdated: true },
  { installed: '1.4.1', current: '1.4', outdated: false },
  { installed: '1.5', current: '1.5', outdated: false },
  { installed: '', current: '1.0.0', outdated: false },
  { installed: 'beta 1', current: '2.0.0', outdated: false },
  { installed: '1.0.0', current: '', outdated: false },
  { installed: '1.0.0', current: 'v2', outdated: false },
  { installed: '1.0.0-rc1', current: '1.0.1', outdated: true },
])('version "$installed" is outdated if "$current" is current: $outdated', (versions) => {
  expect(isOutdated(versions.installed, versions.current)).toBe(versions.outdated);
});

it("reads the fields of the phone's platform", () => {
  // The version is a number here, as the database may hold one. It has to come out as text.
  const record = {
    VersionSwitchAndroid: true,
    CurrentVersionAndroid: 1.5,
    IsForceUpdateAndroid: true,
    appURL: 'org.example.club',
  };
  expect(versionRule(record, 'Android')).toEqual({
    isSwitchedOn: true,
    current: '1.5',
    isForced: true,
    storeIdentifier: 'org.example.club',
  });
  // The record has no iOS fields, so the switch counts as off.
  expect(versionRule(record, 'IOS')).toMatchObject({ isSwitchedOn: false, current: '' });
});
