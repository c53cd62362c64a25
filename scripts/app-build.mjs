import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { projectRoot, run } from './processes.mjs';

const folder = join(projectRoot, 'dist/local');
const fingerprintFile = join(folder, 'built-from.txt');

/**
 * Builds the app for the local platform, unless it is up to date. Returns false if the build fails.
 */
export async function buildApp() {
  const sources = fingerprint();
  if (existsSync(fingerprintFile) && readFileSync(fingerprintFile, 'utf8') === sources) return true;
  console.log('Building the app …');
  if (await build(['--configuration', 'local'], { quiet: true })) return false;
  await compressCode();
  writeFileSync(fingerprintFile, sources);
  return true;
}

/**
 * Runs `ng build` and returns its exit code.
 *
 * @param {string[]} args
 * @param {{ quiet?: boolean }} [options]
 */
export async function build(args, options) {
  const exitCode = await run('ng', ['build', ...args], options);
  if (exitCode === 0) addCompileHints();
  return exitCode;
}

/**
 * The app needs most of its code immediately. This comment makes Chromium compile all functions
 * while the file is still downloading. Otherwise, it would compile each function when it is first
 * called. On a slow phone, the home screen shows 0.2 seconds earlier.
 */
function addCompileHints() {
  const hint = '//# allFunctionsCalledOnLoad\n';
  for (const path of filesUnder('dist').filter((path) => path.endsWith('.js'))) {
    const code = readFileSync(join(projectRoot, path), 'utf8');
    if (!code.startsWith(hint)) writeFileSync(join(projectRoot, path), hint + code);
  }
}

/**
 * Adds a compressed copy next to each file, which the local platform sends instead. The best
 * compression is too slow to do during a request.
 */
async function compressCode() {
  const code = filesUnder('dist/local/browser').filter((path) => /\.(js|css)$/.test(path));
  const compressed = code.map(async (path) => {
    const file = join(projectRoot, path);
    writeFileSync(`${file}.br`, await promisify(brotliCompress)(readFileSync(file)));
  });
  await Promise.all(compressed);
}

/** Resolves after the first build. Then builds again after each change until this process ends. */
export async function buildAndWatch() {
  console.log('Building the app …');
  rmSync(folder, { recursive: true, force: true });
  void run('ng', ['build', '--watch', '--configuration', 'local,live-reload'], {
    quiet: true,
  }).then(process.exit);
  while (!existsSync(join(folder, 'browser/index.html'))) await wait(100);
}

function fingerprint() {
  const hash = createHash('sha256');
  for (const path of [
    'angular.json',
    'package-lock.json',
    'tsconfig.json',
    'tsconfig.app.json',
    'local-platform/demo-club/keys.ts',
    'scripts/app-build.mjs',
    ...filesUnder('settings'),
    ...filesUnder('src'),
  ]) {
    hash.update(`${path}\n`).update(readFileSync(join(projectRoot, path)));
  }
  return hash.digest('hex');
}

/** @param {string} folder */
function filesUnder(folder) {
  return readdirSync(join(projectRoot, folder), { encoding: 'utf8', recursive: true })
    .map((name) => join(folder, name))
    .filter((path) => !path.endsWith('.spec.ts') && statSync(join(projectRoot, path)).isFile())
    .sort();
}
