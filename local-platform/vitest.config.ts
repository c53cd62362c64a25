/*
 * Runs the local platform's spec files in Node worker threads, after loading the app's shared
 * timeouts setup.
 */
import { defineConfig } from 'vitest/config';

export default defineConfig({
  cacheDir: '../node_modules/.vite',
  test: {
    environment: 'node',
    pool: 'threads',
    include: ['**/*.spec.ts'],
    setupFiles: ['../src/testing/timeouts.ts'],
    // Long enough for a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
