/** The app's settings use these keys. */
export const platformKey = '-DemoPlatform0000000';
/**
 * The same value appears in demoKeys as parentClub, so settings and demo records name the same
 * club. It is also part of the paths for venues, camps, slides and holidays. Changing it here
 * moves all of those together, but data saved under the old key stays behind.
 */
export const parentClubKey = '-DemoParentClub00000';
/**
 * demoKeys repeats this one as restaurant. The 9 makes it sort after tennis, football, badminton
 * and gym, which have 1 to 4 in the same position. Like the two keys above, it is filled up to
 * twenty characters.
 */
export const restaurantKey = '-DemoActivity9Tables';

/**
 * Keys that several features of the demo club use. They sort before all generated keys, so that new
 * records come after the demo records.
 */
export const demoKeys = {
  platform: platformKey,
  parentClub: parentClubKey,
  otherParentClub: '-DemoParentClub1Else',
  riverside: '-DemoVenue1Riverside',
  parkLane: '-DemoVenue2ParkLane0',
  meadow: '-DemoVenue3Meadow000',
  otherVenue: '-DemoVenue9Elsewhere',
  oakfield: '-DemoSchool1Oakfield',
  stBrides: '-DemoSchool2StBrides',
  millbrook: '-DemoSchool3Millbroo',
  tennis: '-DemoActivity1Tennis',
  football: '-DemoActivity2Footba',
  badminton: '-DemoActivity3Badmin',
  gym: '-DemoActivity4Gym000',
  restaurant: restaurantKey,
  ben: '-DemoCoach1Ben000000',
  ana: '-DemoCoach2Ana000000',
  tessa: '-DemoCoach3Tessa0000',
  martin: '-DemoCoach4Martin000',
  konstantin: '-DemoCoach5Konst0000',
  currentTerm: '-DemoTerm2Current000',
  financialYear: '-DemoFinancialYear01',
  terms: '-DemoTerms2Current00',
  olderTerms: '-DemoTerms1Older0000',

  sam: '-DemoHartley1Sam0000',
  mia: '-DemoHartley2Mia0000',
  leo: '-DemoHartley3Leo0000',
  anastasia: '-DemoHartley4Ana0000',
  priya: '-DemoNair1Priya00000',
  grace: '-DemoOsei1Grace00000',
  kofi: '-DemoOsei2Kofi000000',
  tomas: '-DemoBecker1Tomas000',
  ella: '-DemoBecker2Ella0000',
  noor: '-DemoAziz1Noor000000',
  daniel: '-DemoPrice1Daniel000',
  helen: '-DemoMarsh1Helen0000',
  lena: '-DemoFischer1Lena000',
  jonas: '-DemoFischer2Jonas00',
  emil: '-DemoFischer3Emil000',
  ines: '-DemoDuarte1Ines0000',
  yusuf: '-DemoKaya1Yusuf00000',
  ruth: '-DemoLowe1Ruth000000',
} as const;
