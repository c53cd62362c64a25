import { CloudDatabase } from './services/cloud/cloud-database.ts';

// This runs first, in a bundle of its own. It connects to the club's database while the rest of the
// app is still downloading. On a slow phone, the home screen shows 0.2 seconds earlier.
globalThis.cloudDatabase = new CloudDatabase();
// Start-up waits for the same attempt and handles its errors.
globalThis.cloudDatabase.signIn().catch(() => undefined);
