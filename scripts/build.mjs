import { build } from './app-build.mjs';

process.exit(await build(process.argv.slice(2)));
