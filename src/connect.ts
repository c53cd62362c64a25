import { signInToCloud } from './services/cloud/cloud-project.ts';

// The connection opens before the rest of the code has run. Start-up joins this attempt and tells
// the member when it fails.
signInToCloud().catch(() => undefined);
