/*
 * Builds the landing page menu from a table of app pages, one web page and one entry that is
 * switched off. All of them become a single list under the club's menu path.
 */
import { landingMenuPath, type LandingMenuEntry } from '../../src/club/menu/landing-menu-entry.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/**
 * Name, page and icon are plain strings, so the compiler can't tell whether a page or picture
 * exists. Icons are file names only; the folder is added later.
 */
const entries: readonly [name: string, page: string, icon: string][] = [
  ['Offers near the club', 'BusinessPage', 'clubhouse-cafe.svg'],
  ['About us', 'AboutUs', 'club-icon.svg'],
  ['Where we play', 'LocationPage', 'map.svg'],
  ['Book a court', 'BookingPage', 'tennis.svg'],
  ['Email a coach', 'CoachEmail', 'coach-ana.svg'],
  ['Our partners', 'PartnersPage', 'county-league.svg'],
  ['Videos', 'VediosPage', 'floodlit-court.svg'],
  ['Club holidays', 'Holiday', 'tree-planting.svg'],
  ['My activity', 'MyActivity', 'sessions.svg'],
];

/** The menu of the club's landing page: first pages of the app, then a web page. */
export function landingMenu(): DemoRecords {
  const pages = entries.map(
    ([DisplayName, Component, icon]) =>
      ({
        DisplayName,
        Component,
        ImagePath: `/assets/demo-club/${icon}`,
        RedirectedUrl: '',
        IsEnable: true,
      }) satisfies LandingMenuEntry,
  );
  // An app page is reached through Component, a web page through RedirectedUrl. An entry uses one
  // of the two.
  const webPage = {
    DisplayName: 'Bring a friend',
    Component: '',
    ImagePath: '/assets/demo-club/badminton.svg',
    RedirectedUrl: '/assets/demo-club/bring-a-friend.html',
    IsEnable: true,
  } satisfies LandingMenuEntry;
  // A copy of the web page that differs only in its name and in being disabled, so the name tells
  // at once if it shows up.
  const switchedOff = { ...webPage, DisplayName: 'Summer party', IsEnable: false };
  const path = landingMenuPath(demoKeys.parentClub);
  return { [path]: listOf('LandingMenu', [...pages, webPage, switchedOff]) };
}
