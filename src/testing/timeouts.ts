import { vi } from 'vitest';

/** Milliseconds. Vitest's default of one second is too short for a busy machine. */
const timeout = 15_000;

const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options) => waitFor(check, options ?? timeout);
vi.waitUntil = (check, options) => waitUntil(check, options ?? timeout);
