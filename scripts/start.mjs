import { buildApp, keepBuilding } from './app-build.mjs';
import { installPackages } from './packages.mjs';
import { run } from './processes.mjs';

const choices = process.argv.slice(2);

await installPackages();
await (choices.includes('--live-reload') ? keepBuilding() : buildApp());
process.exit(await run('node', ['local-platform/main.ts', ...choices]));
