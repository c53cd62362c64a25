import type { AnimationBuilder } from '@ionic/core';
import { createAnimation } from '@ionic/core/components';

const AT_ITS_PLACE = 'translateX(0)';
const BESIDE_THE_SCREEN = 'translateX(100%)';
const HALF_COVERED = 'translateX(-25%)';

/** A new page slides over the one before it, and away again on the way back or under a finger. */
export const slidePages: AnimationBuilder = (_stack, { enteringEl, leavingEl, direction }) => {
  const isBack = direction === 'back';
  const entering = createAnimation()
    .addElement(enteringEl)
    .beforeRemoveClass('ion-page-invisible')
    .fromTo('transform', isBack ? HALF_COVERED : BESIDE_THE_SCREEN, AT_ITS_PLACE);
  const leaving = createAnimation()
    .addElement(leavingEl)
    .fromTo('transform', AT_ITS_PLACE, isBack ? BESIDE_THE_SCREEN : HALF_COVERED);
  const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
  return createAnimation()
    .duration(isCalm ? 1 : 300)
    .easing('cubic-bezier(0.32, 0.72, 0, 1)')
    .addAnimation([entering, leaving]);
};
