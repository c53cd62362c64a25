/*
 * Builds one animation that moves the entering and the leaving page together, with a shared
 * duration and easing.
 */
import type { AnimationBuilder } from '@ionic/core';
import { createAnimation } from '@ionic/core/components';

const ON_SCREEN = 'translateX(0)';
const OFF_SCREEN = 'translateX(100%)';
/**
 * The lower page moves by a quarter of its width while the upper one crosses the whole screen.
 */
const BEHIND_NEXT_PAGE = 'translateX(-25%)';

/** New pages slide in from the right. They slide out again on going back, and follow a swipe. */
export const slidePages: AnimationBuilder = (_stack, { enteringEl, leavingEl, direction }) => {
  // Going back mirrors opening: the entering page moves from -25% to 0, the leaving one from 0 to
  // 100%.
  const isBack = direction === 'back';
  const entering = createAnimation()
    .addElement(enteringEl)
    .beforeRemoveClass('ion-page-invisible')
    .fromTo('transform', isBack ? BEHIND_NEXT_PAGE : OFF_SCREEN, ON_SCREEN);
  const leaving = createAnimation()
    .addElement(leavingEl)
    .fromTo('transform', ON_SCREEN, isBack ? OFF_SCREEN : BEHIND_NEXT_PAGE);
  const hasReducedMotion = matchMedia('(prefers-reduced-motion: reduce)').matches;
  return createAnimation()
    .duration(hasReducedMotion ? 1 : 300)
    .easing('cubic-bezier(0.32, 0.72, 0, 1)')
    .addAnimation([entering, leaving]);
};
