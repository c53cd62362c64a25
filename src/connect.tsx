import { CloudDatabase } from './services/cloud/cloud-database.ts';

// The first code that runs, in a bundle of its own: it opens the way to the club's records while the
// rest of the app is still being fetched. The name of this file ends with .tsx on purpose: with .ts,
// Angular would take the app for one with Zone.js and rewrite each of its async functions.
globalThis.cloudDatabase = new CloudDatabase();
// Start-up joins this attempt and tells the member when it fails.
globalThis.cloudDatabase.signIn().catch(() => undefined);
