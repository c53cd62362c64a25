/*
 * Checks that the demo data is consistent in itself and with the app. One club, built for a fixed
 * date, is loaded into a record tree that most tests read, so no test may change it. Some tests
 * walk the whole club with visitAll to collect keys, references and addresses, while others follow
 * paths as the app would. The last test builds its own clubs for awkward dates.
 */
import { existsSync, readFileSync } from 'node:fs';
import { describe, expect, it } from 'vitest';
import { landingMenuPath } from '../../src/club/menu/landing-menu-entry.ts';
import { newKey, RecordTree, type Json } from '../database/record-tree.ts';
import { demoClub, demoSignIns } from './index.ts';
import { demoKeys } from './keys.ts';

/**
 * Months count from 0, so this is 31 January. Even an offset of one day crosses into the next
 * month.
 */
const today = new Date(2027, 0, 31, 9);
const club = demoClub(today);
const database = new RecordTree(club);

type Row = Record<string, never>;
/**
 * A path without data gives an empty list, so a mistyped path would pass many checks unnoticed.
 * That's why several tests also expect a minimum or exact count.
 */
const rows = (path: string) => Object.entries(database.read<Record<string, Row>>(path) ?? {});

describe('the demo club', () => {
  it('has valid keys that sort before all generated keys', () => {
    const keys = Object.values(demoKeys);
    expect(new Set(keys).size).toBe(keys.length);
    // Keys are compared as text with one that is generated now. Demo records thus come before
    // records that are added later.
    expect(keys.filter((key) => key >= newKey())).toEqual([]);
    const demoNames: string[] = [];
    visitAll(club, (key) => void (key.startsWith('-Demo') && demoNames.push(key)));
    // Covers the keys typed by hand in the records, which need padding to 20 characters:
    // '-DemoEvent2OpenDay00' ends in two zeros for that reason.
    expect(demoNames.filter((key) => key.length !== 20)).toEqual([]);
  });

  it('refers only to keys that exist', () => {
    const texts = new Set<string>();
    const keys = new Set<string>();
    visitAll(club, (key, value) => {
      keys.add(key);
      if (typeof value === 'string') texts.add(value);
    });
    // Matches a text that is a demo key from start to end: five characters for '-Demo' and 15
    // more. A key inside a longer text isn't checked.
    const references = [...texts].filter((text) => /^-Demo\S{15}$/.test(text));
    expect(references.length).toBeGreaterThan(10);
    // A reference counts as found if the key occurs at any level of the club, not necessarily at
    // the right path.
    expect(references.filter((key) => !keys.has(key))).toEqual([]);
  });

  it('has a login and a person record for each sign-in that the terminal lists', () => {
    const logins = rows(`User/Member/${demoKeys.parentClub}`).map(([, login]) => login);
    for (const { email, password } of demoSignIns) {
      const login = logins.find(({ EmailID }) => EmailID === email);
      expect(login, email).toMatchObject({ Password: password });
      const [info] = Object.values(login!['UserInfo']!) as Record<string, string>[];
      const { ParentClubKey, ClubKey, MemberKey } = info!;
      // Has to choose the same roots as memberRoot in family-records.ts, where school and camp
      // people live outside Member.
      const root = login!['IsSchoolMember']
        ? 'SchoolMember'
        : login!['IsHolidayCampMember']
          ? 'HolidayCampMember'
          : 'Member';
      const person = database.read(`${root}/${ParentClubKey}/${ClubKey}/${MemberKey}`);
      expect(person, email).toMatchObject({ EmailID: email });
    }
  });

  it("has a copy of each child's record with the parent", () => {
    const { parentClub, riverside } = demoKeys;
    const roots = [
      `Member/${parentClub}/${riverside}`,
      `SchoolMember/${parentClub}`,
      `HolidayCampMember/${parentClub}`,
    ];
    const children = roots.flatMap((root) =>
      rows(root).flatMap(([, person]) =>
        Object.entries(person['FamilyMember'] ?? {}).map(([key, copy]) => ({ root, key, copy })),
      ),
    );
    // The exact total for these three roots. Adding a child to a family there means changing this
    // number.
    expect(children).toHaveLength(7);
    for (const { root, key, copy } of children) {
      // Compares every field of the copy with the child's own record, which may have more fields.
      expect(database.read(`${root}/${key}`)).toMatchObject(copy as object);
    }
  });

  it('uses only pictures and pages that exist', () => {
    const addresses = new Set<string>();
    visitAll(club, (_key, value) => {
      if (typeof value === 'string' && value.startsWith('/assets/')) addresses.add(value);
    });
    // Addresses under /assets/demo-club/ are served from the web folder beside this spec, so they
    // are looked up there.
    const missing = [...addresses].filter(
      (address) =>
        !existsSync(new URL(address.replace('/assets/demo-club/', 'web/'), import.meta.url)),
    );
    expect(addresses.size).toBeGreaterThan(5);
    expect(missing).toEqual([]);
  });

  it('has a page in the app for each tab and menu entry', () => {
    // Reads the file as text. Importing it would load the app's pages, which need Angular's build.
    const registry = new URL('../../src/app/page-registry.ts', import.meta.url);
    // Finds page names by layout: a line indented by exactly two spaces, a name, then a colon and
    // an opening brace. Reformatting the registry would break this.
    const registered = [...readFileSync(registry, 'utf8').matchAll(/^ {2}(\w+): \{/gm)];
    const names = new Set<unknown>(registered.map(([, name]) => name));
    const menus = [`TabConfig/Member/${demoKeys.parentClub}`, landingMenuPath(demoKeys.parentClub)];
    // Entries without a Component are left out, as they name no page to check.
    const pages = menus
      .flatMap(rows)
      .map(([, { Component }]) => Component)
      .filter(Boolean);
    expect(pages.length).toBeGreaterThan(5);
    expect(pages.filter((page) => !names.has(page))).toEqual([]);
  });

  it.each([
    { when: 'in the middle of a month', day: new Date(2027, 5, 15, 23, 50) },
    { when: 'on the last day of a year', day: new Date(2027, 11, 31, 0, 5) },
    { when: 'on a leap day', day: new Date(2028, 1, 29, 12) },
  ])('counts dates from today $when', ({ day }) => {
    const then = new RecordTree(demoClub(day));
    const { parentClub, parkLane, riverside, helen, mia } = demoKeys;
    const [held] = Object.values(
      then.read<Record<string, { Validity: number }>>(
        `Membership/MembershipAssigned/${parentClub}/${parkLane}/${helen}`,
      )!,
    );
    // Compared by calendar day, because the time of day may differ.
    const inAWeek = new Date(day.getFullYear(), day.getMonth(), day.getDate() + 7);
    expect(new Date(held!.Validity).toDateString()).toBe(inAWeek.toDateString());

    const born = then.read<string>(`Member/${parentClub}/${riverside}/${mia}/DOB`)!;
    const [year, month] = born.split('-').map(Number);
    // On 15 June 2027, a child of 10 has the DOB 2017-03. That makes 10 * 12 + 6 - 3 = 123 months,
    // or 10 full years.
    const months = (day.getFullYear() - year!) * 12 + day.getMonth() + 1 - month!;
    expect(Math.floor(months / 12)).toBe(10);
  });
});

/**
 * Visits a key before what lies below it. Arrays are walked too, with their indexes as keys, and
 * the root itself isn't reported.
 */
function visitAll(node: Json, visit: (key: string, value: Json) => void): void {
  if (typeof node !== 'object' || node === null) return;
  for (const [key, value] of Object.entries(node)) {
    visit(key, value);
    visitAll(value, visit);
  }
}
