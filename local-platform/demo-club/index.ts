import { RecordTree, type Json } from '../database/record-tree.ts';
import { families } from './families.ts';
import { demoPassword, familyRecords } from './family-records.ts';
import { helpSlides } from './help-slides.ts';
import { memberships } from './memberships.ts';
import { notices } from './notices.ts';
import { clubRecords } from './parent-club.ts';
import { promotions } from './promotions.ts';
import { pushApps } from './push.ts';
import type { DemoRecords } from './records.ts';
import { tabs } from './tabs.ts';
import { venues } from './venues.ts';

/** A feature's records may lie within those of the features before it. */
const features: readonly ((today: Date) => DemoRecords)[] = [
  clubRecords,
  tabs,
  venues,
  helpSlides,
  promotions,
  pushApps,
  familyRecords,
  memberships,
  notices,
];

/** The whole database of the demo club, with every date counted from today. */
export function demoClub(today: Date): Json {
  const database = new RecordTree();
  for (const feature of features) {
    for (const [path, record] of Object.entries(feature(today))) {
      if (database.read(path) !== null) throw new Error(`Two features write ${path}`);
      database.write(path, record);
    }
  }
  return database.read('');
}

export const demoSignIns: readonly { who: string; email: string; password: string }[] =
  Object.values(families).map(({ who, email }) => ({ who, email, password: demoPassword }));
