import { signInToCloud } from './services/cloud/cloud-project.ts';

// The connection opens while the app's own code is still on its way. Start-up asks for the same
// attempt and tells the member when it fails.
signInToCloud().catch(() => undefined);
void import('./app/start-app.ts');
