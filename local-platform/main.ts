/*
 * Starts the local platform from the command line, prints where to find it and who can sign in,
 * and closes it on a signal. The options choose the club and whether saved data is kept.
 */
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { demoPassword } from './demo-club/family-records.ts';
import { demoClub, demoSignIns } from './demo-club/index.ts';
import { largeClub, largeClubFamily } from './demo-club/large-club.ts';
import { startPlatform } from './server.ts';
import { simulateBillDesk } from './services/payments/bill-desk.ts';
import { StartupError } from './startup-error.ts';

const { values: args } = parseArgs({
  options: {
    fresh: { type: 'boolean' },
    'live-reload': { type: 'boolean' },
    // A club with thousands of members, for performance tests. Its data isn't saved.
    'large-club': { type: 'boolean' },
  },
});

try {
  const platform = await startPlatform({
    port: Number(process.env['PORT'] ?? 8100),
    dataFile: args['large-club'] ? undefined : join(import.meta.dirname, 'data/club.json'),
    fresh: args.fresh ?? false,
    appFolder: join(import.meta.dirname, '../dist/local/browser'),
    liveReload: args['live-reload'] ?? false,
    club: demoClub(new Date(), args['large-club'] ? [largeClub] : []),
  });
  simulateBillDesk(platform.database);
  console.log(welcome(platform.origin));
  // Holds the promise of the first close, so a second signal doesn't start another. The process
  // exits only once closing has finished.
  let closed: Promise<void> | undefined;
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
    // npm forwards Ctrl-C from the terminal too, so the signal can arrive twice.
    process.on(signal, () => void (closed ??= platform.close().then(() => process.exit())));
  }
} catch (error) {
  // A `StartupError` has a message for the developer, so its stack is left out. Other errors are
  // printed whole.
  console.error(error instanceof StartupError ? error.message : error);
  process.exitCode = 1;
}

function welcome(origin: string): string {
  const people = args['large-club']
    ? [{ ...largeClubFamily, password: demoPassword }, ...demoSignIns]
    : demoSignIns;
  // The longest value sets the width, so that the passwords line up.
  const width = (column: 'who' | 'email') =>
    Math.max(...people.map((person) => person[column].length));
  const signIns = people.map(
    ({ who, email, password }) => `    ${email.padEnd(width('email'))}  ${password}  ${who}`,
  );
  return `
  App       ${origin}
  Mailbox   ${origin}/mailbox

  Sign in as
${signIns.join('\n')}
`;
}
