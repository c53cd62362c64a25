/** Ends when the phone has nothing else to do. */
export function whenIdle(): Promise<void> {
  return new Promise((resolve) => {
    // iPhones don't tell.
    if ('requestIdleCallback' in window) window.requestIdleCallback(() => resolve());
    else setTimeout(resolve, 200);
  });
}
