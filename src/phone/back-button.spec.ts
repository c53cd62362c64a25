import { TestBed } from '@angular/core/testing';
import { PhoneBackButton } from './back-button.ts';

const spareEntries = () => (history.state as { spareEntries: number }).spareEntries;
const tap = (times: number) => {
  for (let taps = 0; taps < times; taps++) document.body.click();
};

it('reports each press, and leaves the app with one step over all its entries', async () => {
  let time = 0;
  vi.spyOn(Date, 'now').mockImplementation(() => time++); // members tap more slowly than the test
  const pressed = vi.fn();
  const button = TestBed.inject(PhoneBackButton);
  button.pressed.subscribe(pressed);
  const go = async (steps: number) => {
    const done = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }));
    history.go(steps);
    await done;
    return [spareEntries(), pressed.mock.calls.length];
  };

  tap(25);
  expect(spareEntries()).toBe(20);
  expect(await go(-1)).toEqual([19, 1]);
  expect(await go(1)).toEqual([20, 1]); // the forward button does nothing
  expect(await go(-1)).toEqual([19, 2]);
  expect(await go(-19)).toEqual([1, 3]); // no entry was left, so there is a new one
  tap(1);
  const leaves = vi.spyOn(history, 'go').mockReturnValue();
  await button.leave();
  expect(leaves).toHaveBeenCalledWith(-3);
});

it('counts from the entry at which the browser has restored the app', () => {
  TestBed.inject(PhoneBackButton);
  tap(3);
  history.replaceState({ spareEntries: 0, addedAt: 0 }, ''); // without a `popstate` event
  tap(1);
  expect(spareEntries()).toBe(1);
});
