/*
 * Builds the member menu of the app as one list of tab rows for the parent club. The order of
 * `entries` is the order of the tabs, since each row takes its sequence number from its position.
 * Moving an entry therefore renumbers those after it.
 */
import type { TabConfigRow } from '../../src/club/menu/tab-config.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/** The menu that shows an entry, besides its tab. */
const grid = { none: 0, club: 1, myActivity: 2 };

/** The pages that members open every week come first. "More" shows the rest at a glance. */
const entries: readonly [title: string, page: string, icon: string, level: number][] = [
  ['Home', 'dashboard', 'home', grid.none],
  ['Sessions', 'SessionList', 'calendar', grid.club],
  ['Courts', 'BookingPage', 'tennisball', grid.club],
  ['Camps', 'HolidayCampList', 'sunny', grid.club],
  ['Events', 'EventDetailsPage', 'ticket', grid.club],
  ['Club', 'VanuePage', 'business', grid.club],
  ['Payments', 'PaymentStatus', 'card', grid.myActivity],
  ['Enrolled', 'EnrolledSchoolSession', 'clipboard', grid.myActivity],
  ['Family', 'FamilyMember', 'people', grid.myActivity],
  ['More', 'DashboardMenu', 'apps', grid.none],
  ['Schools', 'School', 'school', grid.club],
  ['Tournaments', 'TournamentPage', 'trophy', grid.club],
  ['Matches', 'MatchtabsPage', 'podium', grid.club],
  ['Restaurant', 'tablebooking', 'restaurant', grid.club],
  ['Tables', 'ViewTablePage', 'grid', grid.club],
  ['Coaches', 'CoachList', 'fitness', grid.club],
  ['News', 'NewsEvents', 'newspaper', grid.club],
  ['Messages', 'NotificationDetails', 'notifications', grid.club],
  ['Help Desk', 'InboxPage', 'chatbubbles', grid.club],
  ['Fees', 'ActivityFees', 'pricetags', grid.club],
];

/** The app's tabs. The first row sets the layout. */
export function tabs(): DemoRecords {
  // Has no title, page or sequence number, as it describes the tab view and not a tab.
  const layout = { Role: -1, IsVisible: true, IsTabView: true };
  const rows = entries.map(
    ([DisplayText, Component, Icon, Level], index) =>
      ({
        DisplayText,
        Component,
        Icon,
        Level,
        Role: 5,
        Type: 2,
        TabSequenceNo: index + 1,
        IsVisible: true,
      }) satisfies TabConfigRow,
  );
  // A row that exists but is not visible, which shows that the app leaves such rows out. It is
  // numbered after the others: 20 entries make it 21.
  const switchedOff = {
    DisplayText: 'All Courts',
    Component: 'ByCourtViewCourt',
    Icon: 'tennisball',
    Level: grid.club,
    Role: 5,
    Type: 2,
    TabSequenceNo: rows.length + 1,
    IsVisible: false,
  } satisfies TabConfigRow;
  // `layout` has to stay in front of the tabs, and all rows are stored under the one parent club
  // key.
  return {
    [`TabConfig/Member/${demoKeys.parentClub}`]: listOf('Tab', [layout, ...rows, switchedOff]),
  };
}
