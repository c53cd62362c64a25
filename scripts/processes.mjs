import { spawn } from 'node:child_process';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const projectRoot = fileURLToPath(new URL('..', import.meta.url));

/** @type {Set<import('node:child_process').ChildProcess>} */
const running = new Set();
let stopping = false;

for (const signal of /** @type {const} */ (['SIGINT', 'SIGTERM', 'SIGHUP'])) {
  process.on(signal, () => {
    stopping = true;
    for (const child of running) child.kill(signal);
    exitWhenAllStopped();
  });
}

/**
 * Runs a program and returns its exit code. Prefers the tools in node_modules to those on the
 * machine. With `quiet`, only errors are shown.
 *
 * @param {string} program
 * @param {string[]} args
 * @param {{ quiet?: boolean, env?: NodeJS.ProcessEnv }} [options]
 * @returns {Promise<number>}
 */
export function run(program, args, { quiet = false, env = {} } = {}) {
  const tools = join(projectRoot, 'node_modules/.bin');
  const child = spawn(program, args, {
    cwd: projectRoot,
    env: { ...process.env, PATH: tools + delimiter + process.env.PATH, ...env },
    stdio: ['ignore', quiet ? 'ignore' : 'inherit', 'inherit'],
  });
  running.add(child);
  return new Promise((resolve) => {
    const end = (/** @type {number} */ code) => {
      running.delete(child);
      if (stopping) exitWhenAllStopped();
      else resolve(code);
    };
    child.on('exit', (code) => end(code ?? 1));
    child.on('error', (error) => {
      console.error(error.message);
      end(1);
    });
  });
}

/** The exit code is 0, because Ctrl-C is the normal way to stop the app. */
function exitWhenAllStopped() {
  if (running.size === 0) process.exit(0);
}
