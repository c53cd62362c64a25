/*
 * Assembles the demo club's database by running one function for each feature and writing the
 * records they return into a single tree. Each feature gets the same date and returns its records
 * by path, without seeing the tree or the other features' results. The loop stops with an error as
 * soon as a path already holds something, so the order of the features matters. The sign-in list
 * is separate and comes straight from the families.
 */
import { RecordTree, type Json } from '../database/record-tree.ts';
import { activities } from './activities.ts';
import { activityFees } from './activity-fees.ts';
import { activitySetup } from './activity-setup.ts';
import { apiKeys } from './api-keys.ts';
import { bills } from './bills.ts';
import { camps } from './camps.ts';
import { challenges } from './challenges.ts';
import { chats } from './chats.ts';
import { coachNotes } from './coach-notes.ts';
import { coachRecords } from './coaches.ts';
import { courts } from './courts.ts';
import { events } from './events.ts';
import { faq } from './faq.ts';
import { families } from './families.ts';
import { demoPassword, familyRecords } from './family-records.ts';
import { financialYears } from './financial-years.ts';
import { helpDesk } from './help-desk.ts';
import { helpSlides } from './help-slides.ts';
import { kidsLogins } from './kids-logins.ts';
import { landingMenu } from './landing-menu.ts';
import { loyalty } from './loyalty.ts';
import { matches } from './matches.ts';
import { memberships } from './memberships.ts';
import { news } from './news.ts';
import { notices } from './notices.ts';
import { clubRecords } from './parent-club.ts';
import { partners } from './partners.ts';
import { playerRecords } from './players.ts';
import { promotions } from './promotions.ts';
import { pushApps } from './push.ts';
import type { DemoRecords } from './records.ts';
import { savedCards } from './saved-cards.ts';
import { restaurantTables } from './restaurant-tables.ts';
import { schoolSessions } from './school-sessions.ts';
import { sessionMenu } from './session-menu.ts';
import { enrolments } from './sessions/enrolments.ts';
import { sessions } from './sessions/sessions.ts';
import { tabs } from './tabs.ts';
import { tournaments } from './tournaments.ts';
import { venues } from './venues.ts';
import { wallet } from './wallet.ts';

/**
 * Any function of this shape can also be passed to demoClub as an extra, as largeClub could be.
 */
type Feature = (today: Date) => DemoRecords;

/** In this order, because a feature can add records inside those of earlier ones. */
const features: readonly Feature[] = [
  clubRecords,
  tabs,
  venues,
  helpSlides,
  faq,
  promotions,
  pushApps,
  apiKeys,
  familyRecords,
  playerRecords,
  memberships,
  notices,
  financialYears,
  activities,
  activitySetup,
  courts,
  restaurantTables,
  coachRecords,
  coachNotes,
  landingMenu,
  sessionMenu,
  sessions,
  enrolments,
  schoolSessions,
  camps,
  tournaments,
  events,
  bills,
  activityFees,
  loyalty,
  wallet,
  savedCards,
  kidsLogins,
  news,
  challenges,
  matches,
  helpDesk,
  partners,
  chats,
];

/** The demo club's whole database. All dates are relative to today. */
export function demoClub(today: Date, more: readonly Feature[] = []): Json {
  // Each call starts with a new tree, so databases built for different dates don't mix.
  const database = new RecordTree();
  // Extra features run last, so they can add to the built-in records but can't replace them.
  for (const feature of [...features, ...more]) {
    for (const [path, record] of Object.entries(feature(today))) {
      // A later feature may write inside an earlier record as long as that spot is still empty.
      // The reverse order fails: once an inner record exists, its outer path is no longer empty
      // either.
      if (database.read(path) !== null) throw new Error(`Two features write ${path}`);
      database.write(path, record);
    }
  }
  return database.read('');
}

/**
 * All demo families share one password, so the list needs only their description and email
 * address.
 */
export const demoSignIns: readonly { who: string; email: string; password: string }[] =
  Object.values(families).map(({ who, email }) => ({ who, email, password: demoPassword }));
