import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot, run } from './processes.mjs';

/** Installs the packages that the lock file names, unless they stand there already. */
export async function installPackages() {
  if (areInstalled()) return;
  console.log('Installing the packages. This takes a minute, and only the first time …');
  const failed = await run('npm', ['ci', '--include=dev', '--loglevel=error'], { quiet: true });
  if (failed) {
    console.error('\nThe packages could not be installed: see above. Is this machine online?');
    process.exit(1);
  }
}

function areInstalled() {
  const wanted = packagesIn('package-lock.json');
  const installed = packagesIn('node_modules/.package-lock.json');
  return Object.entries(wanted).every(
    ([path, { version, optional }]) =>
      path === '' || (installed[path] ? installed[path].version === version : optional),
  );
}

/**
 * @param {string} lockFile
 * @returns {Record<string, { version?: string, optional?: boolean }>}
 */
function packagesIn(lockFile) {
  try {
    return JSON.parse(readFileSync(join(projectRoot, lockFile), 'utf8')).packages;
  } catch {
    return {};
  }
}
