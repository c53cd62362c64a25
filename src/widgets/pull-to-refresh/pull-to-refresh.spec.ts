/*
 * Plays touch gestures on the `main` element around the component and counts the refreshes that
 * follow.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PullToRefresh } from './pull-to-refresh.ts';

@Component({
  selector: 'club-some-list',
  imports: [PullToRefresh],
  template: `<main><club-pull-to-refresh (refresh)="loads.set(loads() + 1)" /></main>`,
})
class SomeList {
  readonly loads = signal(0);
}

// The list moves half as far as the finger and needs 56 pixels: 120 / 2 = 60 is enough, 100 / 2 =
// 50 isn't. In the sideways case 130 > 120 ends the gesture, so the later move straight down
// counts for nothing.
it.each([
  { gesture: 'pulls the list down far enough', to: [0, 120], loads: 1 },
  { gesture: 'pulls the list down a little', to: [0, 100], loads: 0 },
  { gesture: 'moves sideways first, and then down', to: [130, 120], loads: 0 },
  { gesture: 'pulls the list down but gets a call', to: [0, 120], end: 'touchcancel', loads: 0 },
  { gesture: 'scrolls back to the top', to: [0, 120], from: 10, loads: 0 },
])(
  'number of refreshes if the member $gesture: $loads',
  async ({ to, from = 0, end = 'touchend', loads }) => {
    const page = TestBed.createComponent(SomeList);
    // The component adds its listeners after the first render, so touches sent earlier would be
    // lost.
    await page.whenStable();
    const list = (page.nativeElement as HTMLElement).querySelector('main')!;
    const touch = (name: string, clientX: number, clientY: number) =>
      list.dispatchEvent(Object.assign(new Event(name), { touches: [{ clientX, clientY }] }));
    list.scrollTop = from;
    touch('touchstart', 0, 0);
    // Only the scroll position at `touchstart` decides whether a pull can begin.
    list.scrollTop = 0;
    touch('touchmove', to[0]!, to[1]!);
    touch('touchmove', 0, to[1]!);
    touch(end, 0, to[1]!);
    expect(page.componentInstance.loads()).toBe(loads);
  },
);
