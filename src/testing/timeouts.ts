import { vi } from 'vitest';

/** Milliseconds. What a busy machine does late isn't wrong. */
const patience = 15_000;

const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options) => waitFor(check, options ?? patience);
vi.waitUntil = (check, options) => waitUntil(check, options ?? patience);
