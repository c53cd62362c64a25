import { readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { buildApp } from './app-build.mjs';
import { ensureChromium } from './chromium.mjs';
import { installPackages } from './packages.mjs';
import { projectRoot, run } from './processes.mjs';

/** @typedef {{ passed: number, failed: number, skipped: number }} Outcome */

const reports = join(projectRoot, 'test-results');

/** Each runs its tests, writes a report in JSON, and gives an exit code. */
const runners = {
  /** @param {string} report */
  unit: (report) =>
    run('ng', ['test', '--reporters=default', '--reporters=json', `--output-file=${report}`]),

  /** @param {string} report */
  platform: (report) =>
    run('vitest', [
      ...['run', '--root=local-platform'],
      ...['--reporter=default', '--reporter=json', `--outputFile.json=${report}`],
    ]),

  /** @param {string} report */
  e2e: async (report) => {
    if (!(await ensureChromium()) || !(await buildApp())) return 1;
    const env = { PLAYWRIGHT_JSON_OUTPUT_FILE: report };
    return run('playwright', ['test', '--reporter=list,json'], { env });
  },
};

const asked = process.argv.slice(2);
const names = /** @type {(keyof typeof runners)[]} */ (Object.keys(runners));
const unknown = asked.filter((name) => !names.some((known) => known === name));
if (unknown.length) {
  console.error(`There are no "${unknown.join(' ')}" tests, only ${names.join(', ')}.`);
  process.exit(1);
}

await installPackages();
rmSync(reports, { recursive: true, force: true });

const sum = { passed: 0, failed: 0, skipped: 0 };
for (const name of names) {
  if (asked.length && !asked.includes(name)) continue;
  const report = join(reports, `${name}.json`);
  const exitCode = await runners[name](report);
  const outcome = readOutcome(report);
  if (outcome.failed === 0 && (exitCode !== 0 || outcome.passed === 0)) {
    console.error(`\nThe ${name} tests ended with an error: see above.`);
    outcome.failed = 1;
  }
  sum.passed += outcome.passed;
  sum.failed += outcome.failed;
  sum.skipped += outcome.skipped;
}

const skipped = sum.skipped ? `, ${sum.skipped} skipped` : '';
console.log(`\n${sum.passed} passed, ${sum.failed} failed${skipped}`);
process.exit(sum.failed ? 1 : 0);

/**
 * Reads Vitest's or Playwright's report. A runner that crashed has left none.
 *
 * @param {string} path
 * @returns {Outcome}
 */
function readOutcome(path) {
  try {
    const { stats, ...report } = JSON.parse(readFileSync(path, 'utf8'));
    return stats
      ? { passed: stats.expected, failed: stats.unexpected + stats.flaky, skipped: stats.skipped }
      : {
          passed: report.numPassedTests,
          failed: report.numFailedTests,
          skipped: report.numPendingTests + report.numTodoTests,
        };
  } catch {
    return { passed: 0, failed: 0, skipped: 0 };
  }
}
