import { Component, Directive, ElementRef, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { afterPaint } from '../phone/after-paint.ts';
import { AppEvents } from '../services/app-events.ts';
import { DATABASE } from '../services/cloud/database.ts';
import { CLOSE_OVERLAY, Navigation } from '../services/navigation/navigation.ts';
import type { PageStack } from '../services/navigation/page-stack.ts';
import { injectPageVisits } from '../services/navigation/page-visits.ts';
import { PAGES } from '../services/navigation/pages.ts';
import { Overlays } from '../services/overlays/overlays.ts';
import { SharedServices } from '../services/settings/shared-services.ts';
import { allowLoggedError } from '../testing/logged-errors.ts';
import { MemoryDatabase } from '../testing/memory-database.ts';
import { mockRequests } from '../testing/mock-requests.ts';
import { signInSam } from '../testing/sign-in.ts';
import { waitUntilStable } from '../testing/wait-until-stable.ts';
import { provideIonic } from './ionic.ts';
import { MyApp } from './my-app.ts';
import { StartUp } from './start-up/start-up.ts';

/** What each page that has opened can do, by the page's element. */
const opened = new Map<string, TestPage>();
const on = (page: string) => opened.get(page)!.navigation;

@Directive()
class TestPage {
  readonly sessionKey = input('none');
  /** The stack of the tab bar, which tabs give to their first pages. */
  readonly rootNavCtrl = input<PageStack>();
  readonly navigation = inject(Navigation);
  readonly isFirst = this.navigation.isFirst;
  readonly close = inject(CLOSE_OVERLAY, { optional: true });
  visits = 0;

  constructor() {
    injectPageVisits()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.visits++);
    opened.set(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.localName, this);
  }
}
const template = '<h1>A page</h1><button>{{ sessionKey() }}</button>';
@Component({ selector: 'test-home', template })
class dashboard extends TestPage {}
@Component({ selector: 'test-sessions', template })
class SessionList extends TestPage {}
@Component({ selector: 'test-fees', template })
class Fees extends TestPage {}
@Component({ selector: 'test-court', template })
class Court extends TestPage {}
@Component({ selector: 'test-bill', template })
class BillingPage extends TestPage {}
@Component({ selector: 'test-camps', template })
class HolidayCampList extends TestPage {
  readonly basketTaps = signal(0);

  constructor() {
    super();
    inject(AppEvents)
      .on('GoToBasketPageEvent:Created')
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.basketTaps.update((taps) => taps + 1));
  }
}
@Component({ selector: 'test-broken', template: '' })
class Membership {
  constructor() {
    throw new Error('No such member');
  }
}

const pages = {
  InitialloadingPage: () => import('../pages/start/initialloading/initialloading.ts'),
  TabsPage: () => import('../pages/start/tabs/tabs.ts'),
  dashboard: async () => ({ dashboard }),
  SessionList: vi.fn(async () => ({ SessionList })),
  Fees: async () => ({ Fees }),
  Court: vi.fn(async () => ({ Court })),
  BillingPage: async () => ({ BillingPage }),
  HolidayCampList: vi.fn(async () => ({ HolidayCampList })),
  Membership: async () => ({ Membership }),
};
const tabs = ['dashboard', 'SessionList', 'Fees', 'SessionList'].map((Component, index) => ({
  IsVisible: true,
  DisplayText: `Tab ${index}`,
  Component,
  TabSequenceNo: index,
}));

/** The foremost page that the member sees. */
const shown = () =>
  [...document.querySelectorAll('.ion-page')]
    .filter(
      (page) => !page.closest('.ion-page-hidden, .ion-page-invisible, .overlay-hidden, [inert]'),
    )
    .at(-1)?.localName;
/** Counts pictures, since `vi.waitFor` would move the clock. */
const shows = async (page: string) => {
  for (let picture = 0; picture < 1000 && shown() !== page; picture++) {
    await new Promise((drawn) => requestAnimationFrame(drawn));
  }
  expect(shown()).toBe(page);
};
const back = () => window.dispatchEvent(new PopStateEvent('popstate'));
const homeButton = () => document.querySelector('[aria-label=Home]');
const selected = () => document.querySelector('[role=tab][aria-selected=true]')?.textContent.trim();
const alert = () => document.querySelector('ion-alert:not(.overlay-hidden):has(button)');

let app: ComponentFixture<MyApp>;

beforeEach(async () => {
  // The code of all tabs comes with the time, which a busy machine takes for other things.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  opened.clear();
  mockRequests({ [`POST ${clubSettings.graphqlURL}`]: { data: {} } });
  const database = new MemoryDatabase({
    TabConfig: { Member: { pc: { ...tabs } } },
    ParentClub: { Type2: { pc: { DashboardView: { showAddFamily: 0 } } } },
  });
  const registry = Object.entries(pages).map(([name, load]) => [name, { load }]);
  const start = { rootPage: signal('InitialloadingPage'), state: () => 'running', start() {} };
  TestBed.configureTestingModule({
    providers: [
      provideIonic(),
      { provide: DATABASE, useValue: database },
      { provide: PAGES, useValue: Object.fromEntries(registry) },
      { provide: StartUp, useValue: start },
    ],
  });
  TestBed.inject(SharedServices).setParentClubID('pc');
  await signInSam();
  app = TestBed.createComponent(MyApp);
  document.body.append(app.nativeElement);
  await shows('test-home');
});

afterEach(() => {
  vi.restoreAllMocks();
});

it('goes back from the foremost page first, and at last leaves the app', async () => {
  const leave = vi.spyOn(history, 'go').mockReturnValue();
  await on('test-home').push('Fees');
  await on('test-home').main.push('Court');
  await on('test-home').root.push('BillingPage');
  for (const page of ['test-bill', 'test-court', 'test-fees', 'test-home']) {
    await shows(page);
    expect(leave).not.toHaveBeenCalled();
    back();
  }
  await vi.waitFor(() => expect(leave).toHaveBeenCalled());
});

it('goes back once for two quick presses, and stays in the app', async () => {
  const leave = vi.spyOn(history, 'go').mockReturnValue();
  await on('test-home').push('Fees');
  await on('test-fees').push('Court');
  back();
  back();
  await shows('test-fees');
  await waitUntilStable(app);
  expect([shown(), leave.mock.calls]).toEqual(['test-fees', []]);
});

it('closes with the back button what lies over the pages, and not the page beneath', async () => {
  await on('test-home').push('Fees');
  const result = on('test-fees').openModal('Court');
  await shows('test-court');
  const isSure = TestBed.inject(Overlays).confirm('Remove', 'Are you sure?');
  await vi.waitUntil(alert);
  back();
  expect(await isSure).toBe(false);
  expect(shown()).toBe('test-court');
  back();
  expect(await result).toBeUndefined();
  expect(shown()).toBe('test-fees');
});

it('closes a panel of the page with the back button first', async () => {
  await on('test-home').push('Fees');
  const panel = document.createElement('dialog');
  panel.open = true;
  panel.close = () => panel.remove();
  document.querySelector('test-fees')?.append(panel);
  back();
  await waitUntilStable(app);
  expect([shown(), panel.isConnected]).toEqual(['test-fees', false]);
});

it('stays with the back button while work runs, or a question must be answered', async () => {
  await on('test-home').push('Fees');
  const overlays = TestBed.inject(Overlays);
  const hide = overlays.showLoader('Please wait');
  back();
  hide();
  await waitUntilStable(app);
  expect(shown()).toBe('test-fees');
  const answers = [{ text: 'Update', choice: true }];
  const chosen = overlays.choose({ title: 'Update', message: 'Now', answers, mustAnswer: true });
  const question = await vi.waitUntil(alert);
  back();
  await on('test-fees').push('Court');
  expect([shown(), alert()]).toEqual(['test-court', question]);
  question.querySelector('button')?.click();
  expect(await chosen).toBe(true);
});

it.each<{ when: string; change: (page: Navigation) => Promise<unknown>; page: string }>([
  { when: 'a page opens', change: (page) => page.push('Court'), page: 'test-court' },
  {
    when: 'one opens over the tabs',
    change: (page) => page.main.push('Court'),
    page: 'test-court',
  },
  { when: 'one replaces all', change: (page) => page.setRoot('Court'), page: 'test-court' },
  { when: 'the member goes back', change: (page) => page.pop(), page: 'test-home' },
  { when: 'the app begins anew', change: (page) => page.reset(), page: 'test-home' },
])('closes what lies over the pages when $when', async ({ change, page }) => {
  await on('test-home').push('Fees');
  const closed = on('test-fees').openModal('BillingPage');
  await shows('test-bill');
  const answer = TestBed.inject(Overlays).confirm('Remove', 'Are you sure?');
  await vi.waitUntil(alert);
  await change(on('test-fees'));
  await shows(page);
  expect([await closed, await answer]).toEqual([undefined, false]);
  await vi.waitUntil(() => !document.querySelector('ion-nav[aria-hidden]'));
});

it('gives what a modal was closed with to the page that opened it', async () => {
  const result = on('test-home').openModal('Court', { sessionKey: 'red' });
  const twice = on('test-home').openModal('Fees');
  await shows('test-court');
  expect(document.querySelector('test-court')?.textContent).toContain('red');
  await opened.get('test-court')?.close?.('booked');
  expect([await result, await twice, opened.has('test-fees')]).toEqual([
    'booked',
    undefined,
    false,
  ]);
});

it('selects the last tab with a page of that name, from wherever it is asked', async () => {
  expect(selected()).toBe('Tab 0');
  expect(on('test-home').selectTab('SessionList')).toBe(true);
  await shows('test-sessions');
  expect(selected()).toBe('Tab 3');
  await on('test-sessions').push('Court');
  expect(on('test-court').selectTab('dashboard')).toBe(true);
  await shows('test-home');
  expect([selected(), on('test-home').selectTab('Court')]).toEqual(['Tab 0', false]);
});

it('goes back to the tab whose button has led here, then to the first, and then leaves', async () => {
  const leave = vi.spyOn(history, 'go').mockReturnValue();
  document.querySelectorAll<HTMLElement>('[role=tab]')[2]!.click();
  await shows('test-fees');
  on('test-fees').selectTab('SessionList');
  on('test-fees').selectTab('SessionList');
  await shows('test-sessions');
  for (const page of ['test-fees', 'test-home']) {
    back();
    await shows(page);
    expect(leave).not.toHaveBeenCalled();
  }
  back();
  await vi.waitFor(() => expect(leave).toHaveBeenCalled());
});

it('walks between the tabs with the keys', async () => {
  const titles = document.querySelector('[role=tablist]')!;
  for (const [key, title] of [
    ['ArrowRight', 'Tab 1'],
    ['End', 'Tab 3'],
    ['ArrowRight', 'Tab 3'],
    ['ArrowLeft', 'Tab 2'],
    ['Home', 'Tab 0'],
  ]) {
    titles.dispatchEvent(new KeyboardEvent('keydown', { key }));
    await app.whenStable();
    expect([selected(), document.activeElement?.textContent.trim()]).toEqual([title, title]);
  }
});

it('asks again for the code of a tab until it comes', async () => {
  pages.SessionList.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  on('test-home').selectTab('SessionList');
  await waitUntilStable(app);
  expect(shown()).not.toBe('test-sessions');
  vi.advanceTimersByTime(3000);
  await shows('test-sessions');
});

it('fetches the code of the other tabs before they are tapped', async () => {
  pages.SessionList.mockClear(); // the test before may have asked for it at its very end
  vi.advanceTimersByTime(3000);
  await vi.waitFor(() => expect(pages.SessionList).toHaveBeenCalled());
});

it('opens the basket also for a tap that comes before the list of camps', async () => {
  let arrive!: () => void;
  const arrival = new Promise<void>((resolve) => (arrive = resolve));
  pages.HolidayCampList.mockImplementationOnce(async () => {
    await arrival;
    return { HolidayCampList };
  });
  const database = TestBed.inject(DATABASE) as MemoryDatabase;
  database.records.write('TabConfig/Member/pc/2/Component', 'HolidayCampList');
  await waitUntilStable(app);
  on('test-home').selectTab('HolidayCampList');
  await waitUntilStable(app);
  document.querySelector<HTMLElement>('club-basket-button')!.click();
  arrive();
  await shows('test-camps');
  await waitUntilStable(app);
  expect((opened.get('test-camps') as HolidayCampList).basketTaps()).toBe(1);
});

it('tells a page each time that it comes before the member', async () => {
  const home = opened.get('test-home')!;
  const changes = [
    () => home.navigation.push('Fees'),
    () => on('test-fees').pop(),
    () => home.navigation.selectTab('SessionList'),
    () => home.navigation.selectTab('dashboard'),
    () => home.navigation.main.push('Court'),
    () => on('test-court').pop(),
    () => TestBed.inject(Overlays).withLoader('Please wait', async () => undefined),
  ];
  const visits = [home.visits];
  for (const change of changes) {
    await change();
    await waitUntilStable(app);
    visits.push(home.visits);
  }
  expect(visits).toEqual([1, 1, 2, 2, 3, 3, 4, 4]);
});

it('knows the stack of a page, also when the app has begun anew', async () => {
  await on('test-home').root.push('BillingPage');
  const anew = on('test-bill').reset();
  opened.clear();
  await anew;
  await shows('test-home');
  await on('test-home').push('Fees');
  await opened.get('test-home')!.rootNavCtrl()!.push('Court');
  const places = [...opened.values()].map(({ isFirst, navigation }) => [
    isFirst,
    navigation.isInTab,
  ]);
  expect(places).toEqual([
    [true, true],
    [false, true],
    [false, false],
  ]);
  expect(on('test-court').selectTab('SessionList')).toBe(true);
});

it('opens pages over one that has taken the place of the tab bar', async () => {
  await on('test-home').root.setRoot('Court');
  await on('test-court').main.push('BillingPage');
  await shows('test-bill');
  back();
  await shows('test-court');
  expect(on('test-court').selectTab('dashboard')).toBe(false);
});

it('opens a page also for a tap on the first one while that is still being placed', async () => {
  on('test-home').selectTab('Fees');
  while (!opened.has('test-fees')) await new Promise((turn) => setTimeout(turn));
  await on('test-fees').push('Court');
  await shows('test-court');
});

it('opens one page for two taps', async () => {
  const taps = [1, 2].map(() => on('test-home').push('Court'));
  expect(await Promise.all(taps)).toEqual([true, false]);
  expect(document.querySelectorAll('test-court')).toHaveLength(1);
});

describe.each<{ where: string; open: (name: 'Court' | 'Membership') => Promise<unknown> }>([
  { where: 'above the others', open: (name) => on('test-home').push(name) },
  { where: 'in a modal', open: (name) => on('test-home').openModal(name) },
  { where: 'in place of all', open: (name) => on('test-home').setRoot(name) },
])('a page that should open $where', ({ open }) => {
  it.each<{ fault: string; name: 'Court' | 'Membership' }>([
    { fault: 'has no code, without a connection', name: 'Court' },
    { fault: 'fails while it opens', name: 'Membership' },
  ])('tells the member when it $fault, and the next one opens', async ({ name }) => {
    allowLoggedError(`"${name}" did not open`);
    pages.Court.mockRejectedValueOnce(new TypeError('Failed to fetch'));
    expect(await open(name)).toBeFalsy();
    expect(document.querySelector('.toast')?.textContent).toContain("couldn't load this page");
    await app.whenStable();
    expect([shown(), homeButton()]).toEqual(['test-home', expect.anything()]);
    pages.Court.mockReset();
    void open('Court');
    await shows('test-court');
  });
});

it('opens a page with what it declares, and leaves out the rest', async () => {
  await on('test-home').pushNamed('Court', { sessionKey: 'red', rootNavCtrl: 'stack' });
  expect(document.querySelector('test-court')?.textContent).toContain('red');
  expect(await on('test-court').pushNamed('Nowhere')).toBe(false);
  expect(shown()).toBe('test-court');
});

it('goes back by several pages, never beyond the first', async () => {
  await on('test-home').push('Fees');
  await on('test-home').push('Court');
  await on('test-home').push('BillingPage');
  await on('test-bill').pop(2);
  expect(shown()).toBe('test-fees');
  await on('test-fees').pop(5);
  expect([shown(), await on('test-home').pop()]).toEqual(['test-home', false]);
});

it('puts the focus at the start of a page that opens, and where it was after going back', async () => {
  const button = document.querySelector<HTMLElement>('test-home button')!;
  button.focus();
  await on('test-home').push('Fees');
  expect(document.activeElement?.closest('h1, test-fees')).toBe(
    document.querySelector('test-fees h1'),
  );
  await on('test-fees').pop();
  expect(document.activeElement).toBe(button);

  // A list can have changed meanwhile.
  await on('test-home').push('Fees');
  button.remove();
  await on('test-fees').pop();
  expect(document.activeElement).toBe(document.querySelector('test-home h1'));
});

it('puts the focus there also when a loader has covered the pages meanwhile', async () => {
  await vi.waitUntil(() => document.activeElement !== document.body);
  const button = document.querySelector<HTMLElement>('test-home button')!;
  button.focus();
  button.blur(); // as browsers do with what is covered
  const uncover = TestBed.inject(Overlays).showLoader('Please wait');
  await on('test-home').push('Fees');
  await afterPaint();
  expect(document.activeElement).toBe(document.body);
  uncover();
  const heading = document.querySelector('test-fees h1');
  await vi.waitUntil(() => document.activeElement === heading);
  await on('test-fees').pop();
  expect(document.activeElement).toBe(button);
});
