import { readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { buildApp } from './app-build.mjs';
import { ensureChromium } from './chromium.mjs';
import { installPackages } from './packages.mjs';
import { projectRoot, run } from './processes.mjs';

/** @typedef {{ passed: number, failed: number, skipped: number }} Outcome */

const reports = join(projectRoot, 'test-results');

/** Each runner runs its tests, writes a JSON report and returns an exit code. */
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

const chosen = process.argv.slice(2);
const names = /** @type {(keyof typeof runners)[]} */ (Object.keys(runners));
const unknown = chosen.filter((name) => !names.some((known) => known === name));
if (unknown.length) {
  console.error(`Unknown tests: ${unknown.join(', ')}. You can choose from ${names.join(', ')}.`);
  process.exit(1);
}

await installPackages();
rmSync(reports, { recursive: true, force: true });

const total = { passed: 0, failed: 0, skipped: 0 };
for (const name of names) {
  if (chosen.length && !chosen.includes(name)) continue;
  const report = join(reports, `${name}.json`);
  const exitCode = await runners[name](report);
  const outcome = readOutcome(report);
  if (outcome.failed === 0 && (exitCode !== 0 || outcome.passed === 0)) {
    console.error(`\nThe ${name} tests stopped with an error: see above.`);
    outcome.failed = 1;
  }
  total.passed += outcome.passed;
  total.failed += outcome.failed;
  total.skipped += outcome.skipped;
}

const skipped = total.skipped ? `, ${total.skipped} skipped` : '';
console.log(`\n${total.passed} passed, ${total.failed} failed${skipped}`);
process.exit(total.failed ? 1 : 0);

/**
 * Reads a report from Vitest or Playwright. If the runner crashed, there is none, and all counts
 * are 0.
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
