import { createGesture } from '@ionic/core/components';

/** Pixels from the edge where a swipe back can start, as in Ionic. */
const EDGE = 50;

/**
 * Ionic's swipe from the edge of the screen always closes the page. This one comes before it, and
 * does what the back button would do first.
 */
export function handleEdgeSwipe(firstStep: () => (() => void) | undefined): () => void {
  let step: (() => void) | undefined;
  const swipe = createGesture({
    el: document,
    gestureName: 'back-step',
    gesturePriority: 102, // Ionic's swipe has 101
    canStart: ({ startX }) => {
      step = startX <= EDGE ? firstStep() : undefined;
      return step !== undefined;
    },
    onEnd: ({ deltaX }) => {
      if (deltaX > EDGE) step?.();
    },
  });
  swipe.enable();
  return () => swipe.destroy();
}
