/** For a page that draws parts as they come near the screen, which only the browser measures: none does. */
export function keepOffScreen(): void {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe() {}
      unobserve() {}
      disconnect() {}
    },
  );
}
