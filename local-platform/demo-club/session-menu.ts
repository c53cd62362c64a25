import { demoKeys } from './keys.ts';
import { type DemoRecords, listOf } from './records.ts';

/** The screens that the footer of the session list switches between. */
export function sessionMenu(): DemoRecords {
  const entries = [
    { Code: 0, DisplayName: 'Sessions', Icon: 'calendar' },
    { Code: 1, DisplayName: 'Venues', Icon: 'business' },
    { Code: 2, DisplayName: 'Groups', Icon: 'people' },
    { Code: 3, DisplayName: 'Activities', Icon: '', ImageUrl: '/assets/demo-club/tennis.svg' },
  ];
  return {
    [`Menu/Type2/SessionMenu/${demoKeys.parentClub}`]: listOf('SessionMenu', [
      ...entries.map((entry, index) => ({
        ImageUrl: '',
        ...entry,
        Sequence: index + 1,
        IsEnable: true,
      })),
      { Code: 1, DisplayName: 'Maps', Icon: 'map', ImageUrl: '', Sequence: 0, IsEnable: false },
    ]),
  };
}
