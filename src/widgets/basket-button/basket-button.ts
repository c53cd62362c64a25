import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
} from '@angular/core';
import { inBasket } from '../../club/holiday-camp/basket/family-camp-place.ts';
import { injectFamilyCamps } from '../../club/holiday-camp/basket/family-camps.ts';
import { Icon } from '../icon/icon.ts';

/** A button for the header. Shows how many booked holiday camps the family still has to pay for. */
@Component({
  selector: 'club-basket-button',
  imports: [Icon],
  template: `
    <button type="button" class="icon-button" [attr.aria-label]="'Basket, ' + toPay() + ' to pay'">
      <club-icon name="basket" />
      @if (toPay() || showsZero()) {
        <span class="badge" [class.none]="!toPay()">{{ toPay() }}</span>
      }
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BasketButton {
  readonly showsZero = input(false, { transform: booleanAttribute });
  /** The number from the previous page. It shows until this button has loaded its own. */
  readonly initialCount = input(0);

  private readonly places = injectFamilyCamps();
  protected readonly toPay = computed(() =>
    this.places.state() === 'loading' ? this.initialCount() : inBasket(this.places()).length,
  );
}
