/*
 * Counts the family's unpaid camp places and shows the number on an icon button. The count is
 * derived from the signal of the family's camps, so it follows their changes. A click only
 * publishes an event and leaves the navigation to its listeners.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { inBasket, injectFamilyCamps } from '../../../club/holiday-camp/basket/family-camps.ts';
import { AppEvents } from '../../../services/app-events.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** Shows how many camp places the family has still to pay. The list of camps opens the basket. */
@Component({
  selector: 'club-basket-button',
  imports: [Icon],
  template: `
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="'Basket, ' + toPay() + ' to pay'"
      (click)="open()"
    >
      <club-icon name="basket" />
      <span class="badge" [class.none]="!toPay()">{{ toPay() }}</span>
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BasketButton {
  private readonly events = inject(AppEvents);
  private readonly places = injectFamilyCamps();

  /**
   * At 0 the badge gets the class `none`, but the label still says "Basket, 0 to pay".
   */
  protected readonly toPay = computed(() => inBasket(this.places()).length);

  protected open(): void {
    this.events.publish('GoToBasketPageEvent:Created');
  }
}
