import { CloudDatabase } from './services/cloud/cloud-database.ts';

// This runs first, in a bundle of its own. It connects to the club's database while the rest of the
// app is still downloading. The file has to end in .tsx. With .ts, Angular would assume that the
// app uses Zone.js, and would rewrite all async functions.
globalThis.cloudDatabase = new CloudDatabase();
// Start-up waits for the same attempt and handles its errors.
globalThis.cloudDatabase.signIn().catch(() => undefined);
