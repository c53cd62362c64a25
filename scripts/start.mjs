/*
 * Installs packages, builds the app, then runs the local platform with the same options and exits
 * with its code.
 */
import { buildAndWatch, buildApp } from './app-build.mjs';
import { installPackages } from './packages.mjs';
import { run } from './processes.mjs';

const options = process.argv.slice(2);

await installPackages();
if (options.includes('--live-reload')) await buildAndWatch();
else if (!(await buildApp())) process.exit(1);
process.exit(await run('node', ['local-platform/main.ts', ...options]));
