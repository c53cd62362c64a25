import { Component, input } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { UnconfirmedPayments } from '../../../club/payment/check/unconfirmed-payments.ts';
import { AppEvents } from '../../../services/app-events.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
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

// Nothing has a size here.

@Component({ template: '' })
class MembershipRenewPage {
  readonly AllMember = input();
  readonly RenewalArr = input();
  readonly ReadyToRenew = input();
  readonly ReadyToModify = input();
  readonly TotalSetup = input();
}

const sam = { FirstName: 'Sam', FamilyMember: { mia: { FirstName: 'Mia' } } };
const membership = {
  IsActive: true,
  IsPaid: true,
  IsRenewed: 'NotRenewed',
  PaymentOptions: 'Yearly',
  SetupKey: 'adult',
};
const held = (member: string) => `Membership/MembershipAssigned/pc/riverside/${member}/held`;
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
/** What the stack of the tab bar was asked to open. */
let opened: unknown[][];

/** Opens the tab bar for Sam, the parent of Mia, who has been here before. */
async function openTabs(records: Record<string, Json> = {}, kind: object = {}): Promise<void> {
  const isOfVenue = !Object.keys(kind).length;
  database = new MemoryDatabase();
  database.records.write(isOfVenue ? 'Member/pc/riverside/sam' : 'SchoolMember/pc/sam', {
    ...sam,
    HasFirstTimeLoggodOn: false,
  });
  for (const [path, record] of Object.entries(records)) database.records.write(path, record);

  TestBed.configureTestingModule({
    providers: [
      PageStack,
      Navigation,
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
  stack.shownBy({
    push: async (...asked: unknown[]) => opened.push(asked),
    canGoBack: async () => false,
  } as unknown as StackElement);
  await stack.changed();
  TestBed.inject(Stacks).opened(stack, 'main');
  setMenu('dashboard', 'HolidayCampList', 'VanuePage');
  const keys = { ParentClubKey: 'pc', ClubKey: isOfVenue ? 'riverside' : '', MemberKey: 'sam' };
  await signInSam({ UserInfo: [keys], ...kind });
  page = await showPage(TabsPage);
}

function setMenu(...pages: string[]): void {
  const shared = TestBed.inject(SharedServices);
  shared.setMenu(null);
  pages.forEach((Component) =>
    shared.setMenu({ Title: `The ${Component}`, Component } as MenuEntry),
  );
  TestBed.inject(AppEvents).publish('menu:updated');
}

it('shows a tab for every entry of the menu, and keeps the shown one when the menu changes', async () => {
  await openTabs();
  expect(texts('[role=tab]')).toEqual(['The dashboard', 'The HolidayCampList', 'The VanuePage']);
  await tap('The VanuePage');
  setMenu('VanuePage', 'SessionList', 'dashboard');
  await waitUntilStable(page);
  expect(texts('[role=tab]')).toEqual(['The VanuePage', 'The SessionList', 'The dashboard']);
  expect(texts('[aria-selected=true]')).toEqual(['The VanuePage']);
  const sections = [...page.nativeElement.querySelectorAll('section')] as HTMLElement[];
  expect(sections.filter(({ inert }) => !inert).map(({ textContent }) => textContent)).toEqual([
    expect.stringMatching(/The VanuePage.*isn't available/),
  ]);
});

it('shows grey rows in a tab whose code is on its way, until its page stands', async () => {
  await openTabs();
  setMenu('dashboard', 'SessionList');
  await waitUntilStable(page);
  await tap('The SessionList');
  const tab = page.nativeElement.querySelector('section:not([inert])') as HTMLElement;
  await vi.waitUntil(() => tab.querySelectorAll('.list .card').length);
  tab.querySelector('ion-nav')!.dispatchEvent(new CustomEvent('ionNavDidChange'));
  await waitUntilStable(page);
  expect(tab.querySelector('main')).toBeNull();
});

it.each<{ tab: string; homeButton?: object; shows: string[] }>([
  { tab: 'dashboard', shows: ['Home'] },
  { tab: 'HolidayCampList', shows: ['Basket, 0 to pay', 'Home'] },
  { tab: 'VanuePage', shows: [] },
  { tab: 'HolidayCampList', homeButton: { IsEnable: false }, shows: ['Basket, 0 to pay'] },
])(
  'on $tab with the home button $homeButton it shows $shows',
  async ({ tab, homeButton, shows }) => {
    await openTabs({ 'ParentClub/Type2/pc/Homebtn': { Component: 'dashboard', ...homeButton } });
    await tap(`The ${tab}`);
    const buttons = [...page.nativeElement.querySelectorAll('button[aria-label]')] as HTMLElement[];
    const names = buttons.map(({ ariaLabel }) => ariaLabel);
    expect(names.filter((name) => name?.startsWith('Basket') || name === 'Home')).toEqual(shows);
  },
);

it.each([
  { kind: {}, root: 'Member/pc/riverside' },
  { kind: { IsSchoolMember: true }, root: 'SchoolMember/pc' },
])("counts the family's camp places to pay under $root", async ({ kind, root }) => {
  const due = { IsActive: true, AmountPayStatus: 'Due' };
  await openTabs(
    { [`${root}/sam/HolidayCamp/easter`]: due, [`${root}/mia/HolidayCamp/easter`]: due },
    kind,
  );
  await tap('The HolidayCampList');
  expect(texts('club-basket-button')).toEqual(['2']);
  database.records.write(`${root}/mia/HolidayCamp/summer`, due);
  database.records.write(`${root}/sam/HolidayCamp/easter/AmountPayStatus`, 'Paid');
  database.records.write(`${root}/mia/HolidayCamp/easter/IsActive`, false);
  await waitUntilStable(page);
  expect(texts('club-basket-button')).toEqual(['1']);
});

it.each<{ when: string; records?: Record<string, Json>; kind?: object; asks: string[] }>([
  { when: 'all is done', asks: [] },
  { when: 'there are new terms', records: terms, asks: ['Club terms'] },
  {
    when: 'a school member has not agreed',
    records: terms,
    kind: { IsSchoolMember: true },
    asks: ['Club terms'],
  },
  {
    when: 'only the parent has paid',
    records: { [held('mia')]: { ...membership, IsPaid: 'false' }, [held('sam')]: membership },
    asks: ['Pay Membership'],
  },
  {
    when: 'somebody else has not paid',
    records: { [held('noor')]: { ...membership, IsPaid: false } },
    asks: [],
  },
  {
    when: 'it is the first visit of a new member',
    records: { ...terms, 'Member/pc/riverside/sam/HasFirstTimeLoggodOn': null },
    asks: ['Club terms', 'Add Family'],
  },
  {
    when: 'the club does not ask for families',
    records: {
      'Member/pc/riverside/sam/HasFirstTimeLoggodOn': null,
      'ParentClub/Type2/pc/DashboardView/showAddFamily': 0,
    },
    asks: [],
  },
  {
    when: 'everything is due at once',
    records: {
      ...terms,
      ...venue,
      'Member/pc/riverside/sam/HasFirstTimeLoggodOn': true,
      [held('sam')]: { ...membership, Validity: Date.now() + 7 * DAY },
      [held('mia')]: { ...membership, IsPaid: false },
    },
    asks: ['Club terms', 'Renew Membership', 'Pay Membership', 'Add Family'],
  },
])('asks for $asks when $when', async ({ records, kind, asks }) => {
  await openTabs(records, kind);
  const asked = [];
  for (let [prompt] = texts('dialog h2'); prompt; [prompt] = texts('dialog h2')) {
    asked.push(prompt);
    page.nativeElement.querySelector('dialog').dispatchEvent(new Event('close'));
    await waitUntilStable(page);
  }
  expect(asked).toEqual(asks);
  if (!kind)
    expect(database.records.read('Member/pc/riverside/sam/HasFirstTimeLoggodOn')).toBe(false);
});

it('does not ask for a payment that is on its way, also when the app starts anew', async () => {
  onTestFinished(() => localStorage.clear());
  await openTabs({ [held('mia')]: { ...membership, IsPaid: false } });
  expect(texts('dialog h2')).toEqual(['Pay Membership']);
  TestBed.inject(UnconfirmedPayments).add([{ path: held('mia'), name: 'Adult' }]);
  TestBed.resetTestingModule();
  await openTabs({ [held('mia')]: { ...membership, IsPaid: false } });
  expect(texts('dialog h2')).toEqual([]);
});

it('keeps an agreement to the terms with the person, and asks no more', async () => {
  await openTabs(terms, { IsSchoolMember: true });
  await tap('I agree');
  expect(texts('dialog')).toEqual([]);
  expect(database.records.read('SchoolMember/pc/sam/TermsAndConditions')).toEqual({
    new: { DateOnAgree: expect.any(Number), IsAgreed: true, Title: 'Club terms' },
  });
});

it('leads to the renewal with the family and its memberships, and ends one on its last day', async () => {
  const ending = { ...membership, Validity: Date.now() + 7 * DAY };
  await openTabs({
    ...venue,
    [held('mia')]: ending,
    [held('sam')]: { ...membership, Validity: Date.now() },
  });
  await tap('Modify');
  const ofMia = { ...ending, MemberKey: 'mia', Key: 'held' };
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
        TotalSetup: [ofMia, expect.objectContaining({ MemberKey: 'sam' })],
      },
      expect.anything(),
    ],
  ]);
  expect(database.records.read(`${held('sam')}/IsActive`)).toBe(false);
});

it('leaves no read open', async () => {
  await openTabs(venue);
  await tap('The HolidayCampList');
  expect(database.openReads).not.toEqual([]);
  page.destroy();
  expect(database.openReads).toEqual([]);
});

it('shows the tabs also to a login that belongs to nobody', async () => {
  await openTabs(terms, { UserInfo: [] });
  expect(texts('[role=tab]')).toHaveLength(3);
  expect([texts('dialog'), database.openReads]).toEqual([[], []]);
});
