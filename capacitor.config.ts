/** The phone app's frame. `npm run build` puts the app into its folder. */
export default {
  appId: 'example.club.memberapp',
  appName: 'QRN',
  webDir: 'dist/club/browser',
};
