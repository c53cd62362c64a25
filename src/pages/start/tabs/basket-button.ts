import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, switchMap } from 'rxjs';
import { CampBasket } from '../../../club/holiday-camp/camp-basket.ts';
import { AppEvents } from '../../../services/app-events.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { TabBarRecords } from './tab-bar-records.ts';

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
  private readonly basket = inject(CampBasket);
  private readonly events = inject(AppEvents);
  private readonly records = inject(TabBarRecords);

  protected readonly toPay = toSignal(
    toObservable(this.records.family).pipe(
      switchMap((family) =>
        this.records.member ? this.basket.count(this.records.member, family) : EMPTY,
      ),
    ),
    { initialValue: 0 },
  );

  protected open(): void {
    this.events.publish('GoToBasketPageEvent:Created');
  }
}
