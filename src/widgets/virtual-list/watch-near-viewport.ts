/** How far from the screen, in pixels, an element counts as near. */
const AHEAD = 1000;

/** Tells whenever an element of a page comes near the screen or leaves it, until the returned end. */
export function watchNearViewport(
  element: HTMLElement,
  tell: (isNear: boolean) => void,
): () => void {
  const observer = new IntersectionObserver(
    (changes) => tell(changes.at(-1)?.isIntersecting === true),
    { root: element.closest('main'), rootMargin: `${AHEAD}px` },
  );
  observer.observe(element);
  return () => observer.disconnect();
}
