/*
 * Runs the real MyApp with the real tabs page, and checks how pages, tabs, modals and the back
 * button work together. Start-up, the database and the page registry are replaced by small test
 * versions. Before each test, a member is signed in and the home page is open in the first tab.
 * Pages built on TestPage add themselves to a shared map when constructed, so a test can navigate
 * as that page and then read the DOM to see what the member would see. Navigation is asynchronous,
 * so tests wait for a page or a stable app before checking.
 */
import { Component, Directive, ElementRef, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { afterPaint } from '../phone/after-paint.ts';
import { PhoneBackButton } from '../phone/back-button.ts';
import { AppEvents } from '../services/app-events.ts';
import { DATABASE } from '../services/cloud/database.ts';
import { addBackStep } from '../services/navigation/back-steps.ts';
import { CLOSE_OVERLAY, Navigation } from '../services/navigation/navigation.ts';
import type { PageStack } from '../services/navigation/page-stack.ts';
import { injectPageVisits } from '../services/navigation/page-visits.ts';
import { PAGES } from '../services/navigation/pages.ts';
import { Overlays } from '../services/overlays/overlays.ts';
import { SharedServices } from '../services/settings/shared-services.ts';
import { allowLoggedError } from '../testing/logged-errors.ts';
import { MemoryDatabase } from '../testing/memory-database.ts';
import { mockRequests } from '../testing/mock-requests.ts';
import { ignoresTaps } from '../testing/screen.ts';
import { samsRecord, signInSam } from '../testing/sign-in.ts';
import { waitUntilStable } from '../testing/wait-until-stable.ts';
import { provideIonic } from './ionic.ts';
import { MyApp } from './my-app.ts';
import { StartUp } from './start-up/start-up.ts';

/** All pages that have opened, by the names of their elements. */
const opened = new Map<string, TestPage>();
/**
 * Navigates as the given page, which must have opened before. Closed pages stay in the map, so a
 * test can also act for a page that is already gone. If a page opens twice, the newer instance
 * wins.
 */
const on = (page: string) => opened.get(page)!.navigation;

/**
 * Base of the test pages. It needs a decorator of its own because it declares inputs, which the
 * subclasses inherit.
 */
@Directive()
class TestPage {
  /**
   * Shown on the button of the template, so a test can read from the DOM which value a page was
   * given.
   */
  readonly sessionKey = input('none');
  /** Tabs pass the stack that contains the tab bar to their first pages. */
  readonly rootNavCtrl = input<PageStack>();
  readonly navigation = inject(Navigation);
  readonly isFirst = this.navigation.isFirst;
  /**
   * Null where nothing provides it, so tests call it with `?.`. In a modal, it closes the modal
   * and hands its argument to the opener.
   */
  readonly close = inject(CLOSE_OVERLAY, { optional: true });
  visits = 0;

  constructor() {
    injectPageVisits()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.visits++);
    // Happens in the constructor, before the page is visible. Some tests rely on this to act while
    // a page is still opening.
    opened.set(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.localName, this);
  }
}
/**
 * The focus tests need both elements: the heading receives the focus on a new page, and the button
 * is a control to return to.
 */
const template = '<h1>A page</h1><button>{{ sessionKey() }}</button>';
@Component({ selector: 'test-home', template })
class dashboard extends TestPage {}
@Component({ selector: 'test-sessions', template })
class SessionList extends TestPage {}
@Component({ selector: 'test-fees', template })
class Fees extends TestPage {
  /**
   * Stands for a position inside the page. While it is above 0, the back step below takes the back
   * button and resets it to 0 instead of closing the page.
   */
  readonly step = signal(0);

  constructor() {
    super();
    addBackStep(
      () => this.step() > 0,
      () => this.step.set(0),
    );
  }
}
@Component({ selector: 'test-court', template })
class Court extends TestPage {}
@Component({ selector: 'test-bill', template })
class BillingPage extends TestPage {}
@Component({ selector: 'test-camps', template })
class HolidayCampList extends TestPage {
  /**
   * Counts the basket events that reach this instance. It subscribes only when constructed, so an
   * event sent earlier counts only if it is delivered later.
   */
  readonly basketTaps = signal(0);

  constructor() {
    super();
    inject(AppEvents)
      .on('GoToBasketPageEvent:Created')
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.basketTaps.update((taps) => taps + 1));
  }
}
/**
 * Doesn't extend TestPage, so it never enters the map. Its constructor fails on purpose, to test a
 * page whose code loads but which can't be created.
 */
@Component({ selector: 'test-broken', template: '' })
class Membership {
  constructor() {
    throw new Error('No such member');
  }
}

/**
 * Loaders by page name. Like a dynamic import, each resolves to an object that holds the class
 * under that same name. The ones wrapped in `vi.fn` can be made to fail, wait or count their calls
 * in a single test.
 */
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
/**
 * SessionList is there twice, as Tab 1 and Tab 3, so a test can tell which of the two gets
 * selected. Fees is Tab 2.
 */
const tabs = ['dashboard', 'SessionList', 'Fees', 'SessionList'].map((Component, index) => ({
  IsVisible: true,
  DisplayText: `Tab ${index}`,
  Component,
  TabSequenceNo: index,
}));

/** The name of the topmost page's element. */
const visiblePage = () =>
  [...document.querySelectorAll('.ion-page')]
    .filter(
      (page) => !page.closest('.ion-page-hidden, .ion-page-invisible, .overlay-hidden, [inert]'),
    )
    .at(-1)?.localName;
/** Counts frames, because `vi.waitFor` would advance the fake timers. */
const waitForPage = async (page: string) => {
  // Gives up after 1000 frames, so a page that never appears fails the check below, which names
  // the page that is visible instead.
  for (let frame = 0; frame < 1000 && visiblePage() !== page; frame++) {
    await new Promise((painted) => requestAnimationFrame(painted));
  }
  expect(visiblePage()).toBe(page);
};
/**
 * The browser reports its back button with this event. Sending it directly leaves the real history
 * alone and returns before the app has finished going back.
 */
const pressBack = () => window.dispatchEvent(new PopStateEvent('popstate'));
const homeButton = () => document.querySelector('[aria-label=Home]');
const selectedTab = () =>
  document.querySelector('[role=tab][aria-selected=true]')?.textContent.trim();
/**
 * Finds a question only once its buttons are rendered, so a test can click one straight away.
 */
const alert = () => document.querySelector('ion-alert:not(.overlay-hidden):has(button)');

let app: ComponentFixture<MyApp>;

beforeEach(async () => {
  // RxJS timers use `setInterval`. With real ones, a busy machine could preload the tabs at any
  // time.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  // Pages of the previous test would otherwise still be found by name, and a wait for a page to
  // open could end too early.
  opened.clear();
  mockRequests({ [`POST ${clubSettings.graphqlURL}`]: { data: {} } });
  const database = new MemoryDatabase({
    TabConfig: { Member: { pc: { ...tabs } } },
    ParentClub: {
      Type2: { pc: { DashboardView: { showAddFamily: 0 }, Homebtn: { Component: 'dashboard' } } },
    },
    Member: { pc: { riverside: { sam: samsRecord } } },
  });
  // The registry expects an object with a `load` function for each page, not the bare loader.
  const registry = Object.entries(pages).map(([name, load]) => [name, { load }]);
  // Replaces start-up: the stack begins with the loading page, the state never becomes
  // 'unreachable', and `start` does nothing.
  const start = { rootPage: signal('InitialloadingPage'), state: () => 'running', start() {} };
  TestBed.configureTestingModule({
    providers: [
      provideIonic(),
      { provide: DATABASE, useValue: database },
      { provide: PAGES, useValue: Object.fromEntries(registry) },
      { provide: StartUp, useValue: start },
    ],
  });
  // Must match the 'pc' key in the records above, under which the tabs, the dashboard settings and
  // the member are stored.
  TestBed.inject(SharedServices).setParentClubID('pc');
  await signInSam();
  app = TestBed.createComponent(MyApp);
  // The helpers search the whole document, and only connected elements can have the focus.
  document.body.append(app.nativeElement);
  await waitForPage('test-home');
});

afterEach(() => {
  vi.restoreAllMocks();
});

// The three pages go on three different stacks: Fees on the tab's own, Court on the main one and
// BillingPage on the root. Back must empty them from the outside in. The fourth press, on the home
// page, is the first one that may leave.
it('goes back one page at a time, and finally leaves the app', async () => {
  const leave = vi.spyOn(TestBed.inject(PhoneBackButton), 'leave').mockResolvedValue();
  await on('test-home').push('Fees');
  await on('test-home').main.push('Court');
  await on('test-home').root.push('BillingPage');
  for (const page of ['test-bill', 'test-court', 'test-fees', 'test-home']) {
    await waitForPage(page);
    expect(leave).not.toHaveBeenCalled();
    pressBack();
  }
  await vi.waitFor(() => expect(leave).toHaveBeenCalled());
});

// The second press arrives while the first is still closing Court. Had it counted, the member
// would end on the home page. Waiting until the app is stable gives a late second step time to
// show.
it('goes back only once if the back button is pressed twice quickly', async () => {
  const leave = vi.spyOn(TestBed.inject(PhoneBackButton), 'leave').mockResolvedValue();
  await on('test-home').push('Fees');
  await on('test-fees').push('Court');
  pressBack();
  pressBack();
  await waitForPage('test-fees');
  await waitUntilStable(app);
  expect([visiblePage(), leave.mock.calls]).toEqual(['test-fees', []]);
});

// Three layers are open: a question over a modal over Fees. Each press removes one. The question
// then answers false and the modal returns undefined, as if the member had declined.
it('closes overlays with the back button, but not the page below them', async () => {
  await on('test-home').push('Fees');
  const result = on('test-fees').openModal('Court');
  await waitForPage('test-court');
  const isSure = TestBed.inject(Overlays).confirm('Remove', 'Are you sure?');
  await vi.waitUntil(alert);
  pressBack();
  expect(await isSure).toBe(false);
  expect(visiblePage()).toBe('test-court');
  pressBack();
  expect(await result).toBeUndefined();
  expect(visiblePage()).toBe('test-fees');
});

it('closes an open panel with the back button, but not its page', async () => {
  await on('test-home').push('Fees');
  const panel = document.createElement('dialog');
  panel.open = true;
  // Removing the panel makes the call visible to the test: once it is no longer connected, `close`
  // must have run.
  panel.close = () => panel.remove();
  document.querySelector('test-fees')?.append(panel);
  pressBack();
  await waitUntilStable(app);
  expect([visiblePage(), panel.isConnected]).toEqual(['test-fees', false]);
});

// Court covers Fees while Fees is at step 1. The first press closes Court and leaves the step at
// 1, the second resets the step to 0, and only the third closes Fees. A covered page's back step
// must not take the press.
it('goes back inside a page before leaving it', async () => {
  await on('test-home').push('Fees');
  const { step } = opened.get('test-fees') as Fees;
  step.set(1);
  await on('test-fees').push('Court');
  pressBack();
  await waitForPage('test-fees');
  await waitUntilStable(app);
  expect(step()).toBe(1);
  pressBack();
  await waitUntilStable(app);
  expect([visiblePage(), step()]).toEqual(['test-fees', 0]);
  pressBack();
  await waitForPage('test-home');
});

it.each<{ overlay: string; close: () => Promise<unknown> }>([
  {
    overlay: 'a question',
    close: async () => {
      const isSure = TestBed.inject(Overlays).confirm('Remove', 'Are you sure?');
      (await vi.waitUntil(alert)).querySelector('button')!.click();
      return isSure;
    },
  },
  {
    overlay: 'a sheet',
    close: async () => {
      const sheet = document.createElement('dialog');
      document.body.append(sheet);
      sheet.close();
    },
  },
])('ignores the second half of a double tap that closes $overlay', async ({ close }) => {
  // Taps may still be ignored because of something that closed earlier. Waiting for that to end
  // makes sure that the result below comes from this overlay.
  await vi.waitUntil(() => !ignoresTaps());
  await close();
  expect(ignoresTaps()).toBe(true);
});

// No time passes here, so only the distance matters. After a press at 500 and the close, one at
// 510 is 10 pixels away and counts as the second half of a double tap. One at 100 is 400 pixels
// away and is accepted at once.
it('accepts a tap elsewhere as soon as a sheet has closed', () => {
  const pressAt = (clientY: number) =>
    document.body.dispatchEvent(new PointerEvent('pointerdown', { clientY, bubbles: true }));
  pressAt(500);
  document.body.dispatchEvent(new Event('close'));
  pressAt(510);
  expect(ignoresTaps()).toBe(true);
  pressAt(100);
  expect(ignoresTaps()).toBe(false);
});

// The loader is hidden right after the press, so a press that was merely postponed would still
// close Fees and be noticed.
it('ignores the back button during a loader or a mandatory question', async () => {
  await on('test-home').push('Fees');
  const overlays = TestBed.inject(Overlays);
  const hide = overlays.showLoader('Please wait');
  pressBack();
  hide();
  await waitUntilStable(app);
  expect(visiblePage()).toBe('test-fees');
  const answers = [{ text: 'Update', choice: true }];
  const chosen = overlays.choose({ title: 'Update', message: 'Now', answers, mustAnswer: true });
  const question = await vi.waitUntil(alert);
  pressBack();
  // Opening a page normally closes a question. A mandatory one has to survive it as the same
  // element, still waiting for its answer.
  await on('test-fees').push('Court');
  expect([visiblePage(), alert()]).toEqual(['test-court', question]);
  question.querySelector('button')?.click();
  expect(await chosen).toBe(true);
});

// A modal and a question are open over Fees when it navigates. Both promises must settle, with
// undefined and false, or the code that awaits them would hang.
it.each<{ when: string; change: (page: Navigation) => Promise<unknown>; page: string }>([
  { when: 'a page opens', change: (page) => page.push('Court'), page: 'test-court' },
  {
    when: 'a page opens over the tabs',
    change: (page) => page.main.push('Court'),
    page: 'test-court',
  },
  {
    when: 'a page replaces all others',
    change: (page) => page.setRoot('Court'),
    page: 'test-court',
  },
  { when: 'the member goes back', change: (page) => page.pop(), page: 'test-home' },
  { when: 'the app resets', change: (page) => page.reset(), page: 'test-home' },
])('closes all overlays when $when', async ({ change, page }) => {
  await on('test-home').push('Fees');
  const closed = on('test-fees').openModal('BillingPage');
  await waitForPage('test-bill');
  const answer = TestBed.inject(Overlays).confirm('Remove', 'Are you sure?');
  await vi.waitUntil(alert);
  await change(on('test-fees'));
  await waitForPage(page);
  expect([await closed, await answer]).toEqual([undefined, false]);
  // The page stack must not stay hidden from screen readers once the overlays are gone.
  await vi.waitUntil(() => !document.querySelector('ion-nav[aria-hidden]'));
});

it('returns the result of a modal to the page that opened it', async () => {
  const result = on('test-home').openModal('Court', { sessionKey: 'red' });
  // Asked for while the first modal is still opening. It resolves to undefined without ever
  // constructing Fees, which the map confirms below.
  const ignored = on('test-home').openModal('Fees');
  await waitForPage('test-court');
  expect(document.querySelector('test-court')?.textContent).toContain('red');
  await opened.get('test-court')?.close?.('booked');
  expect([await result, await ignored, opened.has('test-fees')]).toEqual([
    'booked',
    undefined,
    false,
  ]);
});

// SessionList matches Tab 1 and Tab 3, and Tab 3 is chosen. The result is false for Court, which
// no tab shows, and the selection then stays as it was.
it('selects the last tab with the given page, from any page', async () => {
  expect(selectedTab()).toBe('Tab 0');
  expect(on('test-home').selectTab('SessionList')).toBe(true);
  await waitForPage('test-sessions');
  expect(selectedTab()).toBe('Tab 3');
  await on('test-sessions').push('Court');
  expect(on('test-court').selectTab('dashboard')).toBe(true);
  await waitForPage('test-home');
  expect([selectedTab(), on('test-home').selectTab('Court')]).toEqual(['Tab 0', false]);
});

it('goes back to the previous tab, then to the first, and then leaves the app', async () => {
  const leave = vi.spyOn(TestBed.inject(PhoneBackButton), 'leave').mockResolvedValue();
  document.querySelectorAll<HTMLElement>('[role=tab]')[2]!.click();
  await waitForPage('test-fees');
  on('test-fees').selectTab('SessionList');
  // Selecting the current tab again must not add a step. The order is home, Fees, SessionList, so
  // one press has to reach Fees, the next home, and the third leaves.
  on('test-fees').selectTab('SessionList');
  await waitForPage('test-sessions');
  for (const page of ['test-fees', 'test-home']) {
    pressBack();
    await waitForPage(page);
    expect(leave).not.toHaveBeenCalled();
  }
  pressBack();
  await vi.waitFor(() => expect(leave).toHaveBeenCalled());
});

// Each row starts from the tab that the previous one selected. The second ArrowRight is pressed on
// Tab 3, the last, and stays there instead of wrapping round to Tab 0. The focus has to move along
// with the selection.
it('selects tabs with the arrow keys, Home and End', async () => {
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
    expect([selectedTab(), document.activeElement?.textContent.trim()]).toEqual([title, title]);
  }
});

it("doesn't change the tab on Alt+Left, which goes back in the browser", async () => {
  on('test-home').selectTab('Fees');
  await waitForPage('test-fees');
  // It must be cancelable, because `defaultPrevented` stays false on other events whatever the
  // handler does, and the check would prove nothing.
  const event = new KeyboardEvent('keydown', { key: 'ArrowLeft', altKey: true, cancelable: true });
  document.querySelector('[role=tablist]')!.dispatchEvent(event);
  expect([event.defaultPrevented, selectedTab()]).toEqual([false, 'Tab 2']);
});

it("retries until a tab's code has loaded", async () => {
  // Only the first load fails, so the next attempt gets the real page. The timer is fake, so that
  // attempt waits until the test advances it by 3000 ms.
  pages.SessionList.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  on('test-home').selectTab('SessionList');
  await waitUntilStable(app);
  expect(visiblePage()).not.toBe('test-sessions');
  vi.advanceTimersByTime(3000);
  await waitForPage('test-sessions');
});

it('preloads the code of the other tabs', async () => {
  pages.SessionList.mockClear(); // the previous test may have called it late
  // No tab is selected here, so a call can only come from preloading.
  vi.advanceTimersByTime(3000);
  await vi.waitFor(() => expect(pages.SessionList).toHaveBeenCalled());
});

it('opens the basket even if it was tapped before the list of camps had loaded', async () => {
  let finishLoading!: () => void;
  // The promise runs its callback at once, so `finishLoading` is set before anyone can call it.
  // That is why its declaration may use `!`.
  const loading = new Promise<void>((resolve) => (finishLoading = resolve));
  pages.HolidayCampList.mockImplementationOnce(async () => {
    await loading;
    return { HolidayCampList };
  });
  const database = TestBed.inject(DATABASE) as MemoryDatabase;
  // Turns Tab 2 from Fees into the list of camps. The app has to notice the change in the database
  // before the tab can be selected.
  database.records.write('TabConfig/Member/pc/2/Component', 'HolidayCampList');
  await waitUntilStable(app);
  on('test-home').selectTab('HolidayCampList');
  await waitUntilStable(app);
  // At this moment the page doesn't exist yet and can't be listening. The tap has to be kept until
  // it is, and delivered exactly once.
  document.querySelector<HTMLElement>('club-basket-button')!.click();
  finishLoading();
  await waitForPage('test-camps');
  await waitUntilStable(app);
  expect((opened.get('test-camps') as HolidayCampList).basketTaps()).toBe(1);
});

// The same home page instance is watched throughout. Its count starts at 1 and rises on each
// return: from Fees to 2, from the other tab to 3, from Court to 4. Leaving it adds nothing, and
// neither does a loader that merely covers it.
it('notifies a page each time the member sees it', async () => {
  const home = opened.get('test-home')!;
  const changes = [
    () => home.navigation.push('Fees'),
    () => on('test-fees').pop(),
    () => home.navigation.selectTab('SessionList'),
    () => on('test-sessions').selectTab('dashboard'),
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

it('knows which stack a page is on, also after a reset', async () => {
  await on('test-home').root.push('BillingPage');
  const reset = on('test-bill').reset();
  // Cleared after the reset was requested through the old page, but before the new pages exist.
  // The map then holds only new ones, in the order in which they opened.
  opened.clear();
  await reset;
  await waitForPage('test-home');
  await on('test-home').push('Fees');
  await opened.get('test-home')!.rootNavCtrl()!.push('Court');
  const stacks = [...opened.values()].map(({ isFirst, navigation }) => [
    isFirst,
    navigation.isInTab,
  ]);
  // In order: home is first in its tab, Fees lies over it in the same tab, and Court is on the
  // stack outside the tabs. Court can still select a tab, as the last check shows.
  expect(stacks).toEqual([
    [true, true],
    [false, true],
    [false, false],
  ]);
  expect(on('test-court').selectTab('SessionList')).toBe(true);
});

// Once Court has replaced the tabs, the main stack must still accept pages, but there is no tab
// left to select, so `selectTab` returns false.
it('opens pages over a page that has replaced the tabs', async () => {
  await on('test-home').root.setRoot('Court');
  await on('test-court').main.push('BillingPage');
  await waitForPage('test-bill');
  pressBack();
  await waitForPage('test-court');
  expect(on('test-court').selectTab('dashboard')).toBe(false);
});

it('opens a page from the first page of a tab that is still opening', async () => {
  on('test-home').selectTab('Fees');
  // Waits only until the page is constructed, not until it is visible, so the push comes in the
  // middle of the transition. Real time passes here, since only intervals are faked.
  while (!opened.has('test-fees')) await new Promise((resolve) => setTimeout(resolve));
  await on('test-fees').push('Court');
  await waitForPage('test-court');
});

it('opens a page from one that is still replacing all others', async () => {
  const replaced = on('test-home').main.setRoot('Fees');
  while (!opened.has('test-fees')) await new Promise((resolve) => setTimeout(resolve));
  // The push must neither be refused nor get lost, although the replacement that created Fees
  // hasn't finished yet.
  expect(await on('test-fees').push('Court')).toBe(true);
  await replaced;
  await waitForPage('test-court');
});

// Both calls are made before either page can open. The first succeeds, and the second returns
// false instead of stacking another Court.
it('opens only one page for a double tap', async () => {
  const taps = [1, 2].map(() => on('test-home').push('Court'));
  expect(await Promise.all(taps)).toEqual([true, false]);
  expect(document.querySelectorAll('test-court')).toHaveLength(1);
});

// Both ways of leaving end with BillingPage on top. Fees is gone in the first case and covered in
// the second, but its late calls, for example after a slow request, must not move the member in
// either.
describe.each([
  {
    when: 'has closed it',
    leave: async () => {
      await on('test-fees').pop();
      await on('test-home').push('BillingPage');
    },
  },
  { when: 'has opened another over it', leave: () => on('test-fees').push('BillingPage') },
])('lets a page change nothing but itself after the member $when', ({ leave }) => {
  it.each<{ change: string; act: (page: Navigation) => Promise<unknown> }>([
    { change: 'go back', act: (page) => page.pop() },
    { change: 'reset the app', act: (page) => page.reset() },
    { change: 'replace all pages', act: (page) => page.setRoot('Court') },
    { change: 'open a page', act: (page) => page.push('Court') },
    { change: 'open a page over the tabs', act: (page) => page.pushOverTabs('Court') },
    { change: 'select a tab', act: async (page) => page.selectTab('SessionList') },
    { change: 'open a modal', act: (page) => page.openModal('Court') },
  ])('when it wants to $change', async ({ act }) => {
    await on('test-home').push('Fees');
    // Kept from before the member leaves, as code still running in the page would keep it.
    const fees = on('test-fees');
    await leave();
    await act(fees);
    await waitUntilStable(app);
    expect([visiblePage(), document.querySelector('test-court')]).toEqual(['test-bill', null]);
  });
});

it('closes a page that has finished under another one', async () => {
  await on('test-home').push('Fees');
  await on('test-fees').push('Court');
  await on('test-court').push('BillingPage');
  // Court is covered by BillingPage when it goes back two pages. That removes Court and Fees from
  // below without touching the visible page, so a single press then leads from BillingPage to
  // home.
  await on('test-court').pop(2);
  expect(visiblePage()).toBe('test-bill');
  pressBack();
  await waitForPage('test-home');
});

describe.each<{ where: string; open: (name: 'Court' | 'Membership') => Promise<unknown> }>([
  { where: 'on the stack', open: (name) => on('test-home').push(name) },
  { where: 'in a modal', open: (name) => on('test-home').openModal(name) },
  { where: 'in place of all others', open: (name) => on('test-home').setRoot(name) },
])('opening a page $where', ({ open }) => {
  it.each<{ reason: string; name: 'Court' | 'Membership' }>([
    { reason: "its code can't be loaded", name: 'Court' },
    { reason: 'its constructor throws', name: 'Membership' },
  ])("shows an error if $reason, and doesn't block the next page", async ({ name }) => {
    // The failure is expected to be logged, so this one message must not fail the test.
    allowLoggedError(`"${name}" did not open`);
    pages.Court.mockRejectedValueOnce(new TypeError('Failed to fetch'));
    expect(await open(name)).toBeFalsy();
    expect(document.querySelector('.toast')?.textContent).toContain("couldn't load this page");
    await app.whenStable();
    expect([visiblePage(), homeButton()]).toEqual(['test-home', expect.anything()]);
    // When the page was Membership, the failure prepared for Court is still unused. Without the
    // reset, the next line would run into it.
    pages.Court.mockReset();
    void open('Court');
    await waitForPage('test-court');
  });
});

// SessionList has a tab, so that tab is selected. Court has none and opens over the page. Fees
// does have one, but the request comes from Court, so it opens over that and is not in a tab.
it('opens a page as its tab, or over this page if no tab can show it', async () => {
  await on('test-home').openTab('SessionList');
  await waitForPage('test-sessions');
  expect(selectedTab()).toBe('Tab 3');
  await on('test-sessions').openTab('Court');
  await waitForPage('test-court');
  await on('test-court').openTab('Fees');
  await waitForPage('test-fees');
  expect(on('test-fees').isInTab).toBe(false);
});

it('passes only the parameters that a page declares, and opens no unknown page', async () => {
  await on('test-home').pushNamed('Court', { sessionKey: 'red', rootNavCtrl: 'stack' });
  expect(document.querySelector('test-court')?.textContent).toContain('red');
  // A name that isn't in the registry returns false and shows a message, and the current page
  // stays.
  expect(await on('test-court').pushNamed('Nowhere')).toBe(false);
  expect(visiblePage()).toBe('test-court');
  expect(document.querySelector('.toast')?.textContent).toContain("isn't available yet");
});

// Going back two from BillingPage skips Court and ends on Fees. Going back five from there stops
// at home, the only page left, and another attempt returns false.
it('can go back several pages, but not past the first', async () => {
  await on('test-home').push('Fees');
  await on('test-fees').push('Court');
  await on('test-court').push('BillingPage');
  await on('test-bill').pop(2);
  expect(visiblePage()).toBe('test-fees');
  await on('test-fees').pop(5);
  expect([visiblePage(), await on('test-home').pop()]).toEqual(['test-home', false]);
});

it('focuses the heading of a new page, and the previous control after going back', async () => {
  const button = document.querySelector<HTMLElement>('test-home button')!;
  button.focus();
  await on('test-home').push('Fees');
  // If the focus were elsewhere on the new page, `closest` would find the page element instead of
  // the heading, and the check would fail.
  expect(document.activeElement?.closest('h1, test-fees')).toBe(
    document.querySelector('test-fees h1'),
  );
  await on('test-fees').pop();
  expect(document.activeElement).toBe(button);

  // The control may have disappeared, for example from a list that has changed.
  await on('test-home').push('Fees');
  button.remove();
  await on('test-fees').pop();
  expect(document.activeElement).toBe(document.querySelector('test-home h1'));
});

it('restores the focus even if a loader covered the pages', async () => {
  // The home page may still be about to receive its first focus, which would otherwise take it
  // from the button later.
  await vi.waitUntil(() => document.activeElement !== document.body);
  const button = document.querySelector<HTMLElement>('test-home button')!;
  button.focus();
  button.blur(); // as browsers do with inert elements
  const uncover = TestBed.inject(Overlays).showLoader('Please wait');
  await on('test-home').push('Fees');
  await afterPaint();
  // While the loader covers the pages, the new heading must not take the focus. It gets it only
  // after `uncover`.
  expect(document.activeElement).toBe(document.body);
  uncover();
  const heading = document.querySelector('test-fees h1');
  await vi.waitUntil(() => document.activeElement === heading);
  await on('test-fees').pop();
  // The button had already lost the focus when Fees opened, so it must have been remembered from
  // before the loader.
  expect(document.activeElement).toBe(button);
});
