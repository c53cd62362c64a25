/*
 * Tests the fallback that counts animation frames, using fake frames and made-up touch events.
 */
import { scrollEnds } from './scroll-ends.ts';

it('notices the end of scrolling without a `scrollend` event, but not under a finger', () => {
  vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame', 'performance'] });
  // `scrollEnds` looks for this property when called, so it must be gone by then.
  Reflect.deleteProperty(window, 'onscrollend');
  const element = document.createElement('div');
  const ended = vi.fn();
  scrollEnds(element).subscribe(ended);
  const report = (type: string, touches?: readonly object[]) =>
    element.dispatchEvent(Object.assign(new Event(type), { touches }));

  report('touchstart', [{}]);
  report('scroll');
  vi.advanceTimersByTime(1000);
  expect(ended).not.toHaveBeenCalled();

  report('touchend', []);
  // Each `scroll` restarts the count after a single frame, so it never reaches the fifth frame, at
  // which the fallback emits.
  for (let frame = 0; frame < 20; frame++) {
    vi.advanceTimersToNextFrame();
    report('scroll');
  }
  expect(ended).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1000);
  expect(ended).toHaveBeenCalledOnce();
});
