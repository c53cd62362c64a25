import type { ClubSettings } from '../src/services/settings/club-settings.ts';

/** Settings for your club. Replace these examples with your club's values, then run `npm run build`. */
export const clubSettings: ClubSettings = {
  EmailUrl: 'https://mail.platform.example/',
  AppEngineUrl: 'https://gateway.platform.example/',
  PypalConfigType: 'Prod',
  ParentClubKey: '-ExampleParentClub00',
  nodeURL: 'https://node.platform.example',
  nestURL: 'https://nest.platform.example',
  apikey_url: 'https://keys.platform.example',
  group_sessionsUrl: 'https://sessions.platform.example',
  stripePayementUrl: 'https://cards.platform.example/#',
  cloudProject: {
    apiKey: 'the-web-api-key-of-your-cloud-project-0',
    authDomain: 'your-project.firebaseapp.com',
    databaseURL: 'https://your-project.firebaseio.com',
    storageBucket: 'your-project.appspot.com',
    messagingSenderId: '00000000000',
  },
  graphqlURL: 'https://graphql.platform.example/graphql',
  cardTokenURL: 'https://api.card-service.example/v1/tokens',
  accountDeletionURL: 'https://accounts.platform.example/delete',
  kidsAppStores: {
    playstore: 'https://play.store.example/kids-app',
    appstore: 'https://apps.store.example/kids-app',
  },
  maps: {
    tileURL: 'https://tiles.platform.example/{z}/{x}/{y}.png?key={key}',
    tileKey: 'the-key-of-your-map-0',
    attribution: 'The copyright notice of your map',
    directionsURL: 'https://maps.platform.example/',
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
    pictureURL: 'https://pictures.platform.example/video.jpg',
  },
  acquirerTest: {
    pageURL: 'https://sandbox.acquirer.example/pay',
    responseURL: 'https://gateway.platform.example/test-answer',
    signature: '5d3f8a1c0b7e4296a8d1f3c57e90b2648acd1357',
  },
  campPictureURL: 'https://pictures.platform.example/holiday-camp.jpg',
  courtPictures: {
    badminton: 'https://pictures.platform.example/courts/badminton.jpg',
    squash: 'https://pictures.platform.example/courts/squash.jpg',
    tennis: {
      Grass: 'https://pictures.platform.example/courts/grass.jpg',
      Clay: 'https://pictures.platform.example/courts/clay.jpg',
      Hardcourt: 'https://pictures.platform.example/courts/hardcourt.jpg',
      Astroturf: 'https://pictures.platform.example/courts/astroturf.jpg',
      other: 'https://pictures.platform.example/courts/tennis.jpg',
    },
    other: 'https://pictures.platform.example/courts/court.jpg',
  },
  senderAddress: 'club@platform.example',
  platformRecordKey: '-ExamplePlatform0000',
  restaurantActivityKey: '-ExampleRestaurant00',
  squashActivityKey: '-ExampleSquash000000',
};
