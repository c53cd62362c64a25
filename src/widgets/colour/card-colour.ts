import { computed, Directive, input } from '@angular/core';
import { isLight } from './is-light.ts';

/** Gives a card a colour that the club has chosen, with a text that can be read on it. */
@Directive({
  selector: '[clubCardColour]',
  host: {
    '[style.background]': 'clubCardColour()',
    '[style.border-color]': 'text() && "transparent"',
    '[style.color]': 'text()',
  },
})
export class CardColour {
  readonly clubCardColour = input.required<string>();
  protected readonly text = computed(() => (isLight(this.clubCardColour()) ? null : '#fff'));
}
