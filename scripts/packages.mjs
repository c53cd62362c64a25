/*
 * Runs npm ci only if node_modules differs from the lock file. It compares that file with npm's
 * own record of the installation, without looking into the package folders.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot, run } from './processes.mjs';

/** Does nothing if the installed packages match the lock file. */
export async function installPackages() {
  if (areInstalled()) return;
  console.log('Installing packages. This takes about a minute, but only the first time …');
  const failed = await run('npm', ['ci', '--include=dev', '--loglevel=error'], { quiet: true });
  if (failed) {
    console.error("\nWe couldn't install the packages: see above. Is this machine online?");
    process.exit(1);
  }
}

function areInstalled() {
  const required = packagesIn('package-lock.json');
  const installed = packagesIn('node_modules/.package-lock.json');
  // The empty path is the project itself. A missing package is accepted only if it is optional,
  // but an installed one must have the exact version.
  return Object.entries(required).every(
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
    // Before the first installation there is no record, so required packages count as missing.
    return {};
  }
}
