import { parentClubKey, platformKey, restaurantKey } from '../local-platform/demo-club/keys.ts';
import type { ClubSettings } from '../src/services/settings/club-settings.ts';

const localVideos = {
  // Another origin, as for real players. For one on the app's own, browsers log a warning.
  playerURL: `${location.origin.replace('localhost', '127.0.0.1')}/video-service/embed/{id}`,
  pictureURL: '/video-service/vi/{id}/0.jpg',
};

/** Settings for the demo club. `npm start` runs all its services at the app's own address. */
export const clubSettings: ClubSettings = {
  EmailUrl: '/email/',
  AppEngineUrl: '/gateway/',
  PypalConfigType: 'Dev',
  ParentClubKey: parentClubKey,
  nodeURL: '/node',
  nestURL: '/nest',
  apikey_url: '/api-key',
  group_sessionsUrl: '/group-sessions',
  stripePayementUrl: '/card-payment/#',
  cloudProject: {
    apiKey: 'local',
    authDomain: location.host,
    // With an http address, the SDK would use long polling after a lost connection. The local
    // platform only supports WebSockets.
    databaseURL: `${location.origin.replace('http', 'ws')}?ns=club`,
    storageBucket: 'local',
    messagingSenderId: '00000000000',
    signInURL: location.origin,
  },
  graphqlURL: '/graphql',
  cardTokenURL: '/card-service/v1/tokens',
  accountDeletionURL: '/account-deletion/',
  kidsAppStores: {
    playstore: `${location.origin}/assets/demo-club/kids-app.html`,
    appstore: `${location.origin}/assets/demo-club/kids-app.html`,
  },
  maps: {
    tileURL: '/assets/demo-club/map.svg?{z}-{x}-{y}',
    tileKey: '',
    attribution: '',
    directionsURL: '/assets/demo-club/map.html',
  },
  videos: {
    youTube: localVideos,
    facebook: localVideos,
    pictureURL: '/assets/demo-club/video.svg',
  },
  acquirerTest: {
    pageURL: '/gateway/test-payment',
    responseURL: '/gateway/response.jsp',
    signature: '5d3f8a1c0b7e4296a8d1f3c57e90b2648acd1357',
  },
  campPictureURL: '/assets/demo-club/holiday-camps.svg',
  courtPictures: {
    badminton: '/assets/demo-club/courts.svg#badminton',
    squash: '/assets/demo-club/courts.svg#squash',
    tennis: {
      Grass: '/assets/demo-club/courts.svg#grass',
      Clay: '/assets/demo-club/courts.svg#clay',
      Hardcourt: '/assets/demo-club/courts.svg#hardcourt',
      Astroturf: '/assets/demo-club/courts.svg#astroturf',
      other: '/assets/demo-club/courts.svg#tennis',
    },
    other: '/assets/demo-club/courts.svg#court',
  },
  senderAddress: 'club@corvantis.example',
  platformRecordKey: platformKey,
  restaurantActivityKey: restaurantKey,
  squashActivityKey: '-DemoActivity8Squash',
};
