import {
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { ClubMenu } from '../../../club/menu/club-menu.ts';
import { AppEvents } from '../../../services/app-events.ts';
import { PageStack } from '../../../services/navigation/page-stack.ts';
import { Stacks, type TabContainer } from '../../../services/navigation/stacks.ts';
import { BasketButton } from '../../../widgets/basket-button/basket-button.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import type { SwipeTab } from '../../../widgets/swipe-tabs/swipe-tab.ts';
import { SwipeTabs } from '../../../widgets/swipe-tabs/swipe-tabs.ts';
import { applyTheme } from './club-theme.ts';
import { HomeButton } from './home-button.ts';
import { TabPrompts } from './prompts/tab-prompts.ts';
import { TabBarRecords } from './tab-bar-records.ts';

const PAGES_WITHOUT_HOME_BUTTON: readonly unknown[] = ['VanuePage', 'SessionList'];

/** The main screen for signed-in members, with a tab for each entry of the club's menu. */
@Component({
  selector: 'club-tabs',
  imports: [BasketButton, HomeButton, PageHeader, SwipeTabs, TabPrompts],
  providers: [TabBarRecords],
  templateUrl: './tabs.html',
  styleUrl: './tabs.css',
})
export class TabsPage implements TabContainer {
  private readonly swipeTabs = viewChild(SwipeTabs);
  protected readonly prompts = viewChild(TabPrompts);
  private readonly events = inject(AppEvents);
  private readonly records = inject(TabBarRecords);
  protected readonly member = this.records.member;
  protected readonly tabParameters = { rootNavCtrl: inject(PageStack) };

  private readonly menu = inject(ClubMenu).entries;
  protected readonly tabs = computed(() =>
    this.menu().map(({ Title, Component }): SwipeTab => ({ title: Title, component: Component })),
  );
  /** The index of the current tab. When the menu changes, the same page stays open. */
  protected readonly selected = linkedSignal<readonly SwipeTab[], number>({
    source: this.tabs,
    computation: (tabs, before) => {
      const current = before?.source[before.value];
      const index = tabs.findIndex(({ component }) => component === current?.component);
      return current ? Math.max(index, 0) : 0;
    },
  });
  /** The tab that the back button selects: the one that opened this tab, or else the first. */
  private readonly previousTab = linkedSignal(() => {
    this.tabs();
    this.selected();
    return 0;
  });
  protected readonly selectedPage = computed(() => this.tabs()[this.selected()]?.component);

  protected readonly showsHomeButton = computed(() => {
    if (PAGES_WITHOUT_HOME_BUTTON.includes(this.selectedPage())) return false;
    const club = this.records.parentClub();
    if (!club) return true; // most clubs have the button, so nothing moves when the record arrives
    const { IsEnable, Component: home } = club.Homebtn ?? {};
    return IsEnable !== false && !!home && this.tabs().some(({ component }) => component === home);
  });
  protected readonly homePicture = computed(
    () =>
      this.records.parentClub()?.Homebtn?.Icon || this.records.parentClub()?.ParentClubAppIconURL,
  );

  /** How much of the header is covered by a page that has opened within the tab. */
  protected readonly cover = computed(() => this.swipeTabs()?.cover() ?? 'none');

  constructor() {
    const stacks = inject(Stacks);
    stacks.registerTabs(this);
    inject(DestroyRef).onDestroy(() => stacks.unregisterTabs(this));
    effect(() => {
      const theme = this.records.parentClub()?.Theme;
      if (theme) applyTheme(theme);
    });
  }

  get selectedStack(): PageStack | undefined {
    return this.swipeTabs()?.selectedStack();
  }

  /** Selects the last tab with this page, if there are several. */
  selectTab(component: string): boolean {
    const index = this.tabs().findLastIndex((tab) => tab.component === component);
    if (index < 0) return false;
    const before = this.selected();
    this.selected.set(index);
    if (index !== before) this.previousTab.set(before);
    return true;
  }

  goBack(): boolean {
    const index = this.previousTab();
    if (index === this.selected()) return false;
    this.selected.set(index);
    return true;
  }

  /** The list of camps opens the basket, so this waits until the list has opened. */
  protected async gotoBasket(): Promise<void> {
    await this.selectedStack?.firstPageShown;
    this.events.publish('GoToBasketPageEvent:Created');
  }

  protected goHome(): void {
    const home = this.records.parentClub()?.Homebtn?.Component;
    if (home) this.selectTab(home);
  }
}
