/** Elements within this many pixels of the screen count as near. */
const NEAR_DISTANCE = 1000;

/**
 * Reports when an element gets near the screen or leaves it, until the returned function is called.
 */
export function watchNearViewport(
  element: HTMLElement,
  onChange: (isNear: boolean) => void,
): () => void {
  const observer = new IntersectionObserver(
    (changes) => onChange(changes.at(-1)?.isIntersecting === true),
    { root: element.closest('main'), rootMargin: `${NEAR_DISTANCE}px` },
  );
  observer.observe(element);
  return () => observer.disconnect();
}
