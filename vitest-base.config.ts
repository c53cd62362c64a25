import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    // Gives each file its own document without starting a new process, which would take three times
    // as long. Threads wouldn't work, because Node 24 can't change the time zone in them.
    pool: 'vmForks',
    silent: 'passed-only',
    // Long enough for a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
