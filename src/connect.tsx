import { CloudDatabase } from './services/cloud/cloud-database.ts';

// The first code that runs, in a bundle of its own: it opens the way to the club's records while the
// rest of the app is still being fetched. For the sake of a file here that ends with .ts, Angular
// would rewrite every async function of the app for Zone.js, which the app doesn't have.
globalThis.cloudDatabase = new CloudDatabase();
// Start-up joins this attempt and tells the member when it fails.
globalThis.cloudDatabase.signIn().catch(() => undefined);
