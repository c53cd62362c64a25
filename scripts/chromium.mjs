/*
 * Finds a Chromium or Chrome for the browser tests and, as root on a machine with apt-get, can
 * install one. ensureChromium searches again after installing, so the search decides the result
 * and not the exit codes of apt-get.
 */
import { accessSync, constants, statSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { run } from './processes.mjs';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const applications = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
];

/** The browser for end-to-end tests. Set the environment variable `CHROMIUM` to choose one. */
export function findChromium() {
  // This path is returned unchecked, so a wrong one only shows when the browser starts.
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  // Names count before folders: chromium in the last PATH folder wins over google-chrome in the
  // first. The result is undefined if nothing matches.
  return [...names.flatMap((name) => folders.map((folder) => join(folder, name))), ...applications]
    .filter(isExecutable)
    .at(0);
}

/** Installs Chromium if it is missing and we may install it. Returns whether there is one now. */
export async function ensureChromium() {
  if (findChromium()) return true;
  // Windows has no getuid, so the optional call gives undefined there.
  if (process.getuid?.() === 0 && canInstall()) {
    console.log('Installing Chromium for the browser tests …');
    const env = { DEBIAN_FRONTEND: 'noninteractive' };
    await run('apt-get', ['update'], { quiet: true, env });
    await run('apt-get', ['install', '--yes', '--no-install-recommends', 'chromium'], {
      quiet: true,
      env,
    });
    if (findChromium()) return true;
  }
  console.error(`
The browser tests need Chromium or Chrome, but we couldn't find either on this machine.
Please install Chromium (on Debian: sudo apt-get install chromium), or set CHROMIUM to its path:
  CHROMIUM=/path/to/chromium npm test
`);
  return false;
}

function canInstall() {
  return isExecutable('/usr/bin/apt-get');
}

/** @param {string} path */
function isExecutable(path) {
  try {
    accessSync(path, constants.X_OK);
    // Folders can be executable too, so only regular files count.
    return statSync(path).isFile();
  } catch {
    return false;
  }
}
