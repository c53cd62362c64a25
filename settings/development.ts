import type { ClubSettings } from '../src/services/settings/club-settings.ts';

/**
 * Settings for your test platform. Give it a database of its own, so that nothing you try changes
 * your club's records. Only `ParentClubKey` is the same as in `club.ts`. To build the app with these
 * settings, run:
 *
 *     npm run build -- --configuration development
 */
export const clubSettings: ClubSettings = {
  EmailUrl: 'https://mail.test.platform.example/',
  AppEngineUrl: 'https://gateway.test.platform.example/',
  PypalConfigType: 'Dev',
  ParentClubKey: '-ExampleParentClub00',
  nodeURL: 'https://node.test.platform.example',
  nestURL: 'https://nest.test.platform.example',
  apikey_url: 'https://keys.test.platform.example',
  group_sessionsUrl: 'https://nest.test.platform.example',
  stripePayementUrl: 'https://cards.test.platform.example/#',
  cloudProject: {
    apiKey: 'the-web-api-key-of-your-test-project-00',
    authDomain: 'your-test-project.firebaseapp.com',
    databaseURL: 'https://your-test-project.firebaseio.com',
    storageBucket: 'your-test-project.appspot.com',
    messagingSenderId: '11111111111',
  },
  graphqlURL: 'https://graphql.test.platform.example/graphql',
  cardTokenURL: 'https://api.card-service.example/test/v1/tokens',
  accountDeletionURL: 'https://accounts.test.platform.example/delete',
  kidsAppStores: {
    playstore: 'https://play.store.example/kids-app',
    appstore: 'https://apps.store.example/kids-app',
  },
  maps: {
    tileURL: 'https://tiles.test.platform.example/{z}/{x}/{y}.png?key={key}',
    tileKey: 'the-key-of-your-test-map-0',
    attribution: 'The copyright notice of your map',
    directionsURL: 'https://maps.test.platform.example/',
  },
  videos: {
    youTube: {
      playerURL: 'https://www.youtube.com/embed/{id}',
      pictureURL: 'https://img.youtube.com/vi/{id}/0.jpg',
    },
    facebook: {
      playerURL: 'http://www.facebook.com/video/embed?video_id={id}',
      pictureURL: 'https://graph.facebook.com/{id}/picture',
    },
    pictureURL: 'https://pictures.test.platform.example/video.jpg',
  },
  acquirerTest: {
    pageURL: 'https://sandbox.acquirer.example/pay',
    responseURL: 'https://gateway.test.platform.example/test-answer',
    signature: '5d3f8a1c0b7e4296a8d1f3c57e90b2648acd1357',
  },
  campPictureURL: 'https://pictures.test.platform.example/holiday-camp.jpg',
  courtPictures: {
    badminton: 'https://pictures.test.platform.example/courts/badminton.jpg',
    squash: 'https://pictures.test.platform.example/courts/squash.jpg',
    tennis: {
      Grass: 'https://pictures.test.platform.example/courts/grass.jpg',
      Clay: 'https://pictures.test.platform.example/courts/clay.jpg',
      Hardcourt: 'https://pictures.test.platform.example/courts/hardcourt.jpg',
      Astroturf: 'https://pictures.test.platform.example/courts/astroturf.jpg',
      other: 'https://pictures.test.platform.example/courts/tennis.jpg',
    },
    other: 'https://pictures.test.platform.example/courts/court.jpg',
  },
  senderAddress: 'club@test.platform.example',
  platformRecordKey: '-TestPlatform0000000',
  restaurantActivityKey: '-TestRestaurant00000',
  squashActivityKey: '-TestSquash000000000',
};
