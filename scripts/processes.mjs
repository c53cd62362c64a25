import { spawn } from 'node:child_process';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const project = fileURLToPath(new URL('..', import.meta.url));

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
 * Runs a program, the project's own tools before the machine's, and gives its exit code. Only a
 * `quiet` one that fails shows what it had to say.
 *
 * @param {string} program
 * @param {string[]} args
 * @param {{ quiet?: boolean, env?: NodeJS.ProcessEnv }} [options]
 * @returns {Promise<number>}
 */
export function run(program, args, { quiet = false, env = {} } = {}) {
  const child = spawn(program, args, {
    cwd: project,
    env: {
      ...process.env,
      PATH: join(project, 'node_modules/.bin') + delimiter + process.env.PATH,
      ...env,
    },
    stdio: ['ignore', quiet ? 'pipe' : 'inherit', quiet ? 'pipe' : 'inherit'],
  });
  running.add(child);

  /** @type {Buffer[]} */
  const said = [];
  child.stdout?.on('data', (chunk) => said.push(chunk));
  child.stderr?.on('data', (chunk) => said.push(chunk));

  return new Promise((ended) => {
    const end = (/** @type {number} */ code) => {
      running.delete(child);
      if (stopping) return exitWhenAllStopped();
      if (code !== 0) process.stderr.write(Buffer.concat(said));
      ended(code);
    };
    child.on('error', (error) => {
      console.error(error.message);
      end(1);
    });
    child.on('close', (code) => end(code ?? 1));
  });
}

/** Ctrl-C is the way to end the app, not a failure. */
function exitWhenAllStopped() {
  if (running.size === 0) process.exit(0);
}
