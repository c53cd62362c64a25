/*
 * Runs the whole tab bar against a database in memory and checks its tabs, buttons, prompts and
 * writes. `openTabs` fills the database, replaces the main stack's element with one that records
 * pushes, sets the menu, signs Sam in and then shows the page. The tests change records or tap on
 * the screen afterwards, and read the result from the page, from `opened` or from the database.
 * The variables `database`, `page` and `opened` are set anew by each `openTabs`, so a test must
 * call it first.
 */
import { Component, input } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { UnconfirmedPayments } from '../../../club/payment/check/unconfirmed-payments.ts';
import { AppEvents } from '../../../services/app-events.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { OpenPage } from '../../../services/navigation/open-page.ts';
import { PageStack, type StackElement } from '../../../services/navigation/page-stack.ts';
import { PAGES } from '../../../services/navigation/pages.ts';
import { Stacks } from '../../../services/navigation/stacks.ts';
import { type MenuEntry, SharedServices } from '../../../services/settings/shared-services.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { showPage, tap, texts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { TabsPage } from './tabs.ts';

const DAY = 86_400_000;

/**
 * An empty renewal page for the `PAGES` map. It has an input for each key that `TabPrompts.renew`
 * can pass.
 */
@Component({ template: '' })
class MembershipRenewPage {
  readonly AllMember = input();
  readonly RenewalArr = input();
  readonly ReadyToRenew = input();
  readonly ReadyToModify = input();
  readonly TotalSetup = input();
  readonly memberInfo = input();
}

const sam = { FirstName: 'Sam', FamilyMember: { mia: { FirstName: 'Mia' } } };
/**
 * Paid, active and without an end date, so it calls for no prompt as it stands. The tests override
 * single fields to make it unpaid, inactive or about to end.
 */
const membership = {
  IsActive: true,
  IsPaid: true,
  IsRenewed: 'NotRenewed',
  PaymentOptions: 'Yearly',
  SetupKey: 'adult',
};
const membershipPath = (member: string) =>
  `Membership/MembershipAssigned/pc/riverside/${member}/held`;
/**
 * Opens the renewal prompt during the last 30 days. The tests use an end in 7 days to fall inside
 * that window and one in 100 days to fall outside.
 */
const venue = {
  'Membership/MembershipSetup/pc/riverside': {
    Setup: { adult: { Name: 'Adult', IsActive: true } },
    MembershipRenewal: { a: { NoOfDays: 30, Popup: true } },
  },
};
const terms = {
  'ParentClub/Type2/pc/TermsAndConditions/new': {
    Purpose: { code: 0 },
    IsSwitchedOn: true,
    Title: 'Club terms',
    Button1Text: 'Later',
    Button2Text: 'I agree',
  },
};

let database: MemoryDatabase;
let page: ComponentFixture<TabsPage>;
/** The pages that the tab bar has opened. */
let opened: unknown[][];

/** Opens the tab bar for Sam, Mia's parent. This isn't Sam's first visit. */
async function openTabs(records: Record<string, Json> = {}, kind: object = {}): Promise<void> {
  // With an empty `kind`, Sam is a member at the venue riverside. With other values the record
  // goes under `SchoolMember`, and the sign-in has an empty `ClubKey`.
  const hasVenue = !Object.keys(kind).length;
  database = new MemoryDatabase();
  database.records.write(hasVenue ? 'Member/pc/riverside/sam' : 'SchoolMember/pc/sam', {
    ...sam,
    HasFirstTimeLoggodOn: false,
  });
  // Written after Sam's record, so that a test can change single fields inside it, such as
  // `HasFirstTimeLoggodOn`.
  for (const [path, record] of Object.entries(records)) database.records.write(path, record);

  // The load of `SessionList` never settles, which keeps its tab waiting. The pages of the default
  // menu aren't in `PAGES`, so their tabs say that they aren't available.
  TestBed.configureTestingModule({
    providers: [
      PageStack,
      Navigation,
      { provide: OpenPage, useValue: { isVisible: true } },
      provideIonicAngular(),
      { provide: DATABASE, useValue: database },
      {
        provide: PAGES,
        useValue: {
          MembershipRenewPage: { load: async () => ({ MembershipRenewPage }) },
          SessionList: { load: () => new Promise(() => {}) },
        },
      },
    ],
  });
  opened = [];
  const stack = TestBed.inject(PageStack);
  // Keeps the arguments of each push instead of showing a page, so the tests can compare the page
  // class and its inputs.
  stack.attach({
    push: async (...asked: unknown[]) => opened.push(asked),
    canGoBack: async () => false,
  } as unknown as StackElement);
  await stack.onDidChange();
  TestBed.inject(Stacks).register(stack, 'main');
  // The menu has to be there before the page is created, so that the first render already has its
  // tabs.
  setMenu('dashboard', 'HolidayCampList', 'VanuePage');
  const keys = { ParentClubKey: 'pc', ClubKey: hasVenue ? 'riverside' : '', MemberKey: 'sam' };
  // `kind` comes last, so a test can replace `UserInfo` and sign in without a person.
  await signInSam({ UserInfo: [keys], ...kind });
  page = await showPage(TabsPage);
}

function setMenu(...pages: string[]): void {
  const shared = TestBed.inject(SharedServices);
  // Null empties the menu. The calls after it each add one entry, so without this the new entries
  // would join the old ones.
  shared.setMenu(null);
  pages.forEach((Component) =>
    shared.setMenu({ Title: `The ${Component}`, Component } as MenuEntry),
  );
  // Tells a tab bar that is already open to take over the new entries.
  TestBed.inject(AppEvents).publish('menu:updated');
}

it('has a tab for each menu entry, and stays on the same page when the menu changes', async () => {
  await openTabs();
  expect(texts('[role=tab]')).toEqual(['The dashboard', 'The HolidayCampList', 'The VanuePage']);
  await tap('The VanuePage');
  // VanuePage moves from the third place to the first. The selection has to follow the page and
  // not the position.
  setMenu('VanuePage', 'SessionList', 'dashboard');
  await waitUntilStable(page);
  expect(texts('[role=tab]')).toEqual(['The VanuePage', 'The SessionList', 'The dashboard']);
  expect(texts('[aria-selected=true]')).toEqual(['The VanuePage']);
  // The sections of unselected tabs are inert, so the one that is left shows the selected page.
  const sections = [...page.nativeElement.querySelectorAll('section')] as HTMLElement[];
  expect(sections.filter(({ inert }) => !inert).map(({ textContent }) => textContent)).toEqual([
    expect.stringMatching(/The VanuePage.*isn't available/),
  ]);
});

it('shows grey rows in a tab until its page has loaded', async () => {
  await openTabs();
  setMenu('dashboard', 'SessionList');
  await waitUntilStable(page);
  await tap('The SessionList');
  const tab = page.nativeElement.querySelector('section:not([inert])') as HTMLElement;
  await vi.waitUntil(() => tab.querySelectorAll('.list .card').length);
  // Reports a change of the tab's stack although the page is still loading. This mustn't make the
  // tab look as if it had content.
  tab.querySelector('ion-nav')!.dispatchEvent(new CustomEvent('ionNavDidChange'));
  await waitUntilStable(page);
  expect(tab.querySelector('main')).toBeNull();
});

// The settings of a row are merged over a home button that leads to the dashboard. `IsEnable:
// false` removes the home button but leaves the basket, and a home page that isn't in the menu
// gives no home button.
it.each<{ tab: string; homeButton?: object; shows: string[] }>([
  { tab: 'dashboard', shows: ['Home'] },
  { tab: 'HolidayCampList', shows: ['Basket, 0 to pay', 'Home'] },
  { tab: 'VanuePage', shows: [] },
  { tab: 'HolidayCampList', homeButton: { IsEnable: false }, shows: ['Basket, 0 to pay'] },
  { tab: 'dashboard', homeButton: { Component: 'News' }, shows: [] },
])(
  'shows $shows on $tab with the home button settings $homeButton',
  async ({ tab, homeButton, shows }) => {
    await openTabs({ 'ParentClub/Type2/pc/Homebtn': { Component: 'dashboard', ...homeButton } });
    await tap(`The ${tab}`);
    const buttons = [...page.nativeElement.querySelectorAll('button[aria-label]')] as HTMLElement[];
    const names = buttons.map(({ ariaLabel }) => ariaLabel);
    // Other buttons on the page can have labels too, so only the two under test are compared.
    expect(names.filter((name) => name?.startsWith('Basket') || name === 'Home')).toEqual(shows);
  },
);

it.each([
  { kind: {}, root: 'Member/pc/riverside' },
  { kind: { IsSchoolMember: true }, root: 'SchoolMember/pc' },
])("counts the family's unpaid camp places under $root", async ({ kind, root }) => {
  const due = { IsActive: true, AmountPayStatus: 'Due' };
  await openTabs(
    { [`${root}/sam/HolidayCamp/easter`]: due, [`${root}/mia/HolidayCamp/easter`]: due },
    kind,
  );
  await tap('The HolidayCampList');
  expect(texts('club-basket-button')).toEqual(['2']);
  // The count starts at 2, one Easter place for each person. Mia's summer place makes it 3, Sam's
  // payment 2, and Mia's inactive Easter place 1, so only the summer place is left. The page stays
  // open meanwhile, so this also shows that the basket reads live.
  database.records.write(`${root}/mia/HolidayCamp/summer`, due);
  database.records.write(`${root}/sam/HolidayCamp/easter/AmountPayStatus`, 'Paid');
  database.records.write(`${root}/mia/HolidayCamp/easter/IsActive`, false);
  await waitUntilStable(page);
  expect(texts('club-basket-button')).toEqual(['1']);
});

// The expected prompts are the dialog headings in the order in which they appear. The rows also
// cover stored values of mixed types: `IsPaid: 'false'` as a string counts as unpaid, and a
// missing `HasFirstTimeLoggodOn` counts as a first visit.
it.each<{ when: string; records?: Record<string, Json>; kind?: object; prompts: string[] }>([
  { when: 'none is needed', prompts: [] },
  { when: 'there are new terms', records: terms, prompts: ['Club terms'] },
  {
    when: "a school member hasn't agreed to the terms",
    records: terms,
    kind: { IsSchoolMember: true },
    prompts: ['Club terms'],
  },
  {
    when: 'only the parent has paid',
    records: {
      [membershipPath('mia')]: { ...membership, IsPaid: 'false' },
      [membershipPath('sam')]: membership,
    },
    prompts: ['Pay Membership'],
  },
  {
    when: "a child at another venue hasn't paid",
    records: {
      'Member/pc/riverside/sam/FamilyMember/mia/ClubKey': 'parkLane',
      'Membership/MembershipAssigned/pc/parkLane/mia/held': { ...membership, IsPaid: false },
    },
    prompts: ['Pay Membership'],
  },
  {
    when: 'a membership at another venue ends soon',
    records: {
      'Member/pc/riverside/sam/FamilyMember/mia/ClubKey': 'parkLane',
      'Membership/MembershipSetup/pc/parkLane': venue['Membership/MembershipSetup/pc/riverside'],
      'Membership/MembershipAssigned/pc/parkLane/mia/held': {
        ...membership,
        Validity: Date.now() + 7 * DAY,
      },
    },
    prompts: ['Renew Membership'],
  },
  {
    when: 'an unpaid membership has ended',
    records: { [membershipPath('mia')]: { ...membership, IsPaid: false, Validity: 1 } },
    prompts: [],
  },
  {
    when: 'an unpaid membership is inactive',
    records: { [membershipPath('mia')]: { ...membership, IsPaid: false, IsActive: false } },
    prompts: [],
  },
  {
    when: 'the next membership is an unpaid quarter',
    records: {
      ...venue,
      [membershipPath('mia')]: { ...membership, Validity: Date.now() + 7 * DAY },
      'Membership/MembershipAssigned/pc/riverside/mia/next': {
        ...membership,
        PaymentOptions: 'Quaterly',
        IsPaid: false,
        Validity: Date.now() + 100 * DAY,
      },
    },
    prompts: ['Pay Membership'],
  },
  {
    when: "someone outside the family hasn't paid",
    records: { [membershipPath('noor')]: { ...membership, IsPaid: false } },
    prompts: [],
  },
  {
    when: "it's a new member's first visit",
    records: { ...terms, 'Member/pc/riverside/sam/HasFirstTimeLoggodOn': null },
    prompts: ['Club terms', 'Add Family'],
  },
  {
    when: 'the club has switched off the family prompt',
    records: {
      'Member/pc/riverside/sam/HasFirstTimeLoggodOn': null,
      'ParentClub/Type2/pc/DashboardView/showAddFamily': 0,
    },
    prompts: [],
  },
  {
    when: 'all are needed',
    records: {
      ...terms,
      ...venue,
      'Member/pc/riverside/sam/HasFirstTimeLoggodOn': true,
      [membershipPath('sam')]: { ...membership, Validity: Date.now() + 7 * DAY },
      [membershipPath('mia')]: { ...membership, IsPaid: false },
    },
    prompts: ['Club terms', 'Renew Membership', 'Pay Membership', 'Add Family'],
  },
])('shows the prompts $prompts when $when', async ({ records, kind, prompts }) => {
  await openTabs(records, kind);
  const shown = [];
  // Takes the heading of the open dialog, closes it and looks again. The loop ends when no dialog
  // is left, because `prompt` is then undefined.
  for (let [prompt] = texts('dialog h2'); prompt; [prompt] = texts('dialog h2')) {
    shown.push(prompt);
    page.nativeElement.querySelector('dialog').dispatchEvent(new Event('close'));
    await waitUntilStable(page);
  }
  expect(shown).toEqual(prompts);
  // Holds for every row with a venue: the field was false from the start, or the first visit has
  // saved it. A school member's record is at another path.
  if (!kind)
    expect(database.records.read('Member/pc/riverside/sam/HasFirstTimeLoggodOn')).toBe(false);
});

it("doesn't ask for an unconfirmed payment again, even after the app restarts", async () => {
  // Runs even if the test fails, so the stored payment can't hide the payment prompt in later
  // tests.
  onTestFinished(() => localStorage.clear());
  await openTabs({ [membershipPath('mia')]: { ...membership, IsPaid: false } });
  expect(texts('dialog h2')).toEqual(['Pay Membership']);
  await TestBed.inject(UnconfirmedPayments).add([{ path: membershipPath('mia'), name: 'Adult' }]);
  // Drops all services, and `openTabs` then creates a new database with the same unpaid
  // membership. What is left of the payment is what `localStorage` kept.
  TestBed.resetTestingModule();
  await openTabs({ [membershipPath('mia')]: { ...membership, IsPaid: false } });
  expect(texts('dialog h2')).toEqual([]);
});

it("saves the agreement to the terms in the person's record, and closes the prompt", async () => {
  await openTabs(terms, { IsSchoolMember: true });
  await tap('I agree');
  expect(texts('dialog')).toEqual([]);
  // The key `new` is the key of the terms in the club's record. The date is the time of the tap,
  // so only its type is checked.
  expect(database.records.read('SchoolMember/pc/sam/TermsAndConditions')).toEqual({
    new: { DateOnAgree: expect.any(Number), IsAgreed: true, Title: 'Club terms' },
  });
});

// Mia's membership ends in 7 days and is offered for renewal. Sam's ends today, so it is
// deactivated and missing from `RenewalArr`, but `TotalSetup` still lists both.
it('opens the renewal page, and deactivates a membership on its last day', async () => {
  const ending = { ...membership, Validity: Date.now() + 7 * DAY };
  await openTabs({
    ...venue,
    [membershipPath('mia')]: ending,
    [membershipPath('sam')]: { ...membership, Validity: Date.now() },
  });
  await tap('Modify');
  // The stored membership has none of these keys. They are added when it is read, from the path
  // where it was found.
  const keys = { ParentClubKey: 'pc', ClubKey: 'riverside', Key: 'held' };
  const ofMia = { ...ending, ...keys, MemberKey: 'mia' };
  expect(opened).toEqual([
    [
      MembershipRenewPage,
      {
        AllMember: [
          expect.objectContaining({ FirstName: 'Sam', key: 'sam', MemberKey: 'sam' }),
          expect.objectContaining({ FirstName: 'Mia', key: 'mia', MemberKey: 'mia' }),
        ],
        RenewalArr: [expect.objectContaining({ ...ofMia, Name: 'Adult' })],
        ReadyToModify: true,
        memberInfo: [expect.objectContaining({ $key: 'sam' })],
        TotalSetup: [ofMia, expect.objectContaining({ MemberKey: 'sam' })],
      },
      expect.anything(),
    ],
  ]);
  expect(database.records.read(`${membershipPath('sam')}/IsActive`)).toBe(false);
});

it.each([
  { PaymentOptions: 'Yearly', buttons: ['Renew', 'Modify'] },
  // A renewal would cost one month's price for a whole year.
  { PaymentOptions: 'Monthly', buttons: ['Modify'] },
])('offers $buttons for a membership that is paid $PaymentOptions', async (row) => {
  // Both rows end in 7 days, inside the 30 days of the venue, so the difference in buttons comes
  // from `PaymentOptions` alone.
  const ending = { ...membership, Validity: Date.now() + 7 * DAY };
  const held = { ...ending, PaymentOptions: row.PaymentOptions };
  await openTabs({ ...venue, [membershipPath('mia')]: held });
  expect(texts('dialog .button')).toEqual(row.buttons);
});

it('stops all reads when it closes', async () => {
  await openTabs(venue);
  await tap('The HolidayCampList');
  // Makes sure that there are reads to stop. Otherwise the last check would also pass if nothing
  // had been read.
  expect(database.openReads).not.toEqual([]);
  page.destroy();
  expect(database.openReads).toEqual([]);
});

// The empty `UserInfo` leaves `TabBarRecords` without a member. The club has new terms, yet no
// dialog opens and no read is left open.
it('also shows the tabs to a login without a person', async () => {
  await openTabs(terms, { UserInfo: [] });
  expect(texts('[role=tab]')).toHaveLength(3);
  expect([texts('dialog'), database.openReads]).toEqual([[], []]);
});
