import { computed, Directive, input } from '@angular/core';
import { isLight } from './is-light.ts';

/** Gives a card the club's colour, and black or white text that is readable on it. */
@Directive({
  selector: '[clubCardColour]',
  host: {
    '[style.background]': 'clubCardColour()',
    '[style.border-color]': 'isLight() ? null : "transparent"',
    '[style.color]': 'isLight() ? "#000" : "#fff"',
  },
})
export class CardColour {
  readonly clubCardColour = input.required<string>();
  /** If the value isn't a colour, the card stays white. */
  protected readonly isLight = computed(() => isLight(this.clubCardColour()) ?? true);
}
