export interface SwipeTab {
  readonly title: string;
  /** Registry name of the tab's first page. */
  readonly component: string;
}
