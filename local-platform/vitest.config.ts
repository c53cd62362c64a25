import { defineConfig } from 'vitest/config';

export default defineConfig({
  cacheDir: '../node_modules/.vite',
  test: {
    environment: 'node',
    pool: 'threads',
    include: ['**/*.spec.ts'],
    // A busy machine is slow, not wrong.
    testTimeout: 30_000,
  },
});
