import { clubName } from './settings/club-name.ts';

/** Settings for the phone app. `webDir` is where `npm run build` puts the app. */
export default {
  appId: 'example.club.memberapp',
  appName: clubName,
  webDir: 'dist/club/browser',
};
