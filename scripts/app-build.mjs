import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { projectRoot, run } from './processes.mjs';

const folder = join(projectRoot, 'dist/local');
const sourcesOfBuild = join(folder, 'built-from.txt');

/**
 * Builds the app for the club platform on this machine, unless the same sources stand built. Tells
 * whether it stands.
 */
export async function buildApp() {
  const sources = fingerprint();
  if (existsSync(sourcesOfBuild) && readFileSync(sourcesOfBuild, 'utf8') === sources) return true;
  console.log('Building the app …');
  if (await build(['--configuration', 'local'], { quiet: true })) return false;
  await compressCode();
  writeFileSync(sourcesOfBuild, sources);
  return true;
}

/**
 * Builds the app, and gives the exit code.
 *
 * @param {string[]} choices
 * @param {{ quiet?: boolean }} [options]
 */
export async function build(choices, options) {
  const exitCode = await run('ng', ['build', ...choices], options);
  if (exitCode === 0) hintCompiler();
  return exitCode;
}

/**
 * Most of the code is needed as soon as it is there. With this hint the browser compiles it all while
 * it is still being fetched; otherwise function by function, each when the member waits for it.
 */
function hintCompiler() {
  const hint = '//# allFunctionsCalledOnLoad\n';
  for (const path of filesUnder('dist').filter((path) => path.endsWith('.js'))) {
    const code = readFileSync(join(projectRoot, path), 'utf8');
    if (!code.startsWith(hint)) writeFileSync(join(projectRoot, path), hint + code);
  }
}

/**
 * Packs the app's code as small as it gets, which takes too long while somebody waits for it. The
 * server sends each packed file in place of the one that it stands beside.
 */
async function compressCode() {
  const code = filesUnder('dist/local/browser').filter((path) => /\.(js|css)$/.test(path));
  const packed = code.map(async (path) => {
    const file = join(projectRoot, path);
    writeFileSync(`${file}.br`, await promisify(brotliCompress)(readFileSync(file)));
  });
  await Promise.all(packed);
}

/** Builds the app, and again after each change, for as long as this process runs. */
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
