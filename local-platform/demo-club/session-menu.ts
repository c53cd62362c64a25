/*
 * Builds the menu entries for one parent club: four that are enabled and one that is switched off.
 */
import { demoKeys } from './keys.ts';
import { type DemoRecords, listOf } from './records.ts';

/** The screens that the footer of the session list switches between. */
export function sessionMenu(): DemoRecords {
  // The order here sets Sequence, from 1 to 4, and also the numbered keys.
  const entries = [
    { Code: 0, DisplayName: 'Sessions', Icon: 'calendar-clear-outline' },
    { Code: 1, DisplayName: 'Venues', Icon: 'location-outline' },
    { Code: 2, DisplayName: 'Groups', Icon: 'people-outline' },
    { Code: 3, DisplayName: 'Activities', Icon: 'tennisball-outline' },
  ];
  // The disabled entry repeats Code 1 and has the lowest Sequence but the last key. A reader that
  // ignored IsEnable or sorted by key would therefore show a visibly different menu.
  return {
    [`Menu/Type2/SessionMenu/${demoKeys.parentClub}`]: listOf('SessionMenu', [
      ...entries.map((entry, index) => ({
        ImageUrl: '',
        ...entry,
        Sequence: index + 1,
        IsEnable: true,
      })),
      {
        Code: 1,
        DisplayName: 'Maps',
        Icon: 'map-outline',
        ImageUrl: '',
        Sequence: 0,
        IsEnable: false,
      },
    ]),
  };
}
