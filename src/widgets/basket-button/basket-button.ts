import { booleanAttribute, Component, computed, input } from '@angular/core';
import { inBasket } from '../../club/holiday-camp/basket/family-camp-place.ts';
import { injectFamilyCamps } from '../../club/holiday-camp/basket/family-camps.ts';
import { Icon } from '../icon/icon.ts';

/** A button for the header. Shows how many booked holiday camps the family still has to pay for. */
@Component({
  selector: 'club-basket-button',
  imports: [Icon],
  template: `
    <button type="button" class="icon-button" [attr.aria-label]="label()">
      <club-icon name="basket" />
      @if (toPay() || (toPay() === 0 && showsZero())) {
        <span class="badge" [class.none]="!toPay()">{{ toPay() }}</span>
      }
    </button>
  `,
})
export class BasketButton {
  readonly showsZero = input(false, { transform: booleanAttribute });
  /** The number from the previous page. It shows until this button has loaded its own. */
  readonly initialCount = input<number>();

  private readonly places = injectFamilyCamps();
  /** Undefined until it's known. */
  protected readonly toPay = computed(() =>
    this.places.state() === 'loaded' ? inBasket(this.places()).length : this.initialCount(),
  );
  protected readonly label = computed(() =>
    this.toPay() === undefined ? 'Basket' : `Basket, ${this.toPay()} to pay`,
  );
}
