/** Settings for the phone app. `webDir` is where `npm run build` puts the app. */
export default {
  appId: 'example.club.memberapp',
  appName: 'QRN',
  webDir: 'dist/club/browser',
};
