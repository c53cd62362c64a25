import { computed, Directive, input } from '@angular/core';
import { isLight } from './is-light.ts';

/** Gives a card a colour that the club has chosen, with a text that can be read on it. */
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
  /** What is no colour leaves the card white. */
  protected readonly isLight = computed(() => isLight(this.clubCardColour()) ?? true);
}
