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
  // Has no position yet. The app looks it up and saves it here.
  [demoKeys.parkLane]: {
    ...offered,
    ClubName: 'Park Lane',
    ClubShortName: 'PKL',
    FirstLineAddress: '48 Park Lane',
    City: 'Wokingham',
    State: 'Berkshire',
    PostCode: 'PL4 8CD',
  },
  // No longer used. The map service can't find it.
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

/** The club's venues, and the schools where it coaches. */
export function venues(): DemoRecords {
  return {
    [`Club/Type2/${demoKeys.parentClub}`]: clubVenues,
    [`Club/Type2/${demoKeys.otherParentClub}/${demoKeys.otherVenue}`]: {
      ...offered,
      ClubName: 'Hilltop',
      ClubShortName: 'HIL',
    },
    [`School/Type2/${demoKeys.parentClub}`]: schools,
    // The position that the platform's map service finds for a postcode.
    'LocalPlatform/Position/PL4 8CD': { lat: 51.4105, lng: -0.8339 },
  };
}
