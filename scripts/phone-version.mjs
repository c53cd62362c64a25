import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from './processes.mjs';

/*
 * `npx cap sync` runs this. It copies the version from `package.json` to the Android and iOS
 * projects. The app reports this version to the club, and the app stores show it.
 */
const { version } = JSON.parse(readFileSync(join(projectRoot, 'package.json'), 'utf8'));
if (!/^\d+\.\d+\.\d+$/.test(version)) {
  throw new Error(`The version in package.json needs three numbers, such as 1.1.0: ${version}`);
}
const [major, minor, patch] = version.split('.').map(Number);
/** The stores only accept an update with a higher number. */
const build = major * 10_000 + minor * 100 + patch;

replace('android/app/build.gradle', [
  [/versionName .*/g, `versionName "${version}"`],
  [/versionCode .*/g, `versionCode ${build}`],
]);
replace('ios/App/App.xcodeproj/project.pbxproj', [
  [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`],
  [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${build};`],
]);

/**
 * @param {string} path
 * @param {[RegExp, string][]} values
 */
function replace(path, values) {
  const file = join(projectRoot, path);
  if (!existsSync(file)) return;
  const text = readFileSync(file, 'utf8');
  writeFileSync(
    file,
    values.reduce((result, [pattern, value]) => result.replace(pattern, value), text),
  );
}
