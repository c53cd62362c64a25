import { accessSync, constants, statSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { run } from './processes.mjs';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const applications = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
];

/** The browser for end-to-end tests: the one that `CHROMIUM` names, else the machine's own. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  return [...names.flatMap((name) => folders.map((folder) => join(folder, name))), ...applications]
    .filter(isProgram)
    .at(0);
}

/** Installs Chromium where the machine has none and lets us. Tells whether there is one now. */
export async function ensureChromium() {
  if (findChromium()) return true;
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
The browser tests need Chromium or Chrome, and there is none on this machine.
Install it (on Debian: sudo apt-get install chromium), or let CHROMIUM name its program:
  CHROMIUM=/path/to/chromium npm test
`);
  return false;
}

function canInstall() {
  return isProgram('/usr/bin/apt-get');
}

/** @param {string} path */
function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return statSync(path).isFile();
  } catch {
    return false;
  }
}
