import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    // Each file gets a document of its own, but not a process: that costs three times the work.
    // In a thread a test could not move the phone to another time zone.
    pool: 'vmForks',
    silent: 'passed-only',
    // A busy machine is slow, not wrong.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
