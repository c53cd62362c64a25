/*
 * Installs packages before building, then exits with the build's exit code.
 */
import { build } from './app-build.mjs';
import { installPackages } from './packages.mjs';

await installPackages();
process.exit(await build(process.argv.slice(2)));
