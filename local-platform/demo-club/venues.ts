import { demoKeys } from './keys.ts';
import type { DemoRecords } from './records.ts';

const offered = { IsEnable: true, VisibleatSignUpPage: 1, CountryName: 'United Kingdom' };

export const clubVenues = {
  [demoKeys.riverside]: {
    ...offered,
    ClubName: 'Riverside',
    ClubShortName: 'RIV',
    FirstLineAddress: '1 Riverside Walk',
    City: 'Reading',
    State: 'Berkshire',
    PostCode: 'RV1 2AB',
    MapLatitude: 51.4612,
    MapLongitude: -0.9675,
  },
  // Has no position yet: the app asks for it and writes it here.
  [demoKeys.parkLane]: {
    ...offered,
    ClubName: 'Park Lane',
    ClubShortName: 'PKL',
    FirstLineAddress: '48 Park Lane',
    City: 'Wokingham',
    State: 'Berkshire',
    PostCode: 'PL4 8CD',
  },
  // Not used any more, and the map service doesn't know where it was.
  [demoKeys.meadow]: {
    ClubName: 'Meadow Pitches',
    FirstLineAddress: 'Meadow Lane',
    City: 'Wokingham',
    PostCode: 'PL9 9ZZ',
    IsEnable: false,
    VisibleatSignUpPage: 0,
  },
};

export const schools = {
  [demoKeys.oakfield]: {
    SchoolName: 'Oakfield Primary School',
    City: 'Reading',
    PostCode: 'RV3 5EF',
  },
  [demoKeys.stBrides]: {
    SchoolName: "St Bride's Church of England Junior School",
    City: 'Wokingham',
    PostCode: 'PL2 1GH',
  },
  [demoKeys.millbrook]: {
    SchoolName: 'Millbrook Academy',
    City: 'Reading',
    PostCode: 'RV7 9JK',
  },
};

/** Where the club plays: its two venues and the schools that it coaches in. */
export function venues(): DemoRecords {
  return {
    [`Club/Type2/${demoKeys.parentClub}`]: clubVenues,
    [`Club/Type2/${demoKeys.otherParentClub}/${demoKeys.otherVenue}`]: {
      ...offered,
      ClubName: 'Hilltop',
      ClubShortName: 'HIL',
    },
    [`School/Type2/${demoKeys.parentClub}`]: schools,
    // What the platform's map service finds at a post code.
    'LocalPlatform/Position/PL4 8CD': { lat: 51.4105, lng: -0.8339 },
  };
}
