import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { billState, type OpenBill } from '../../../../../club/billing/bill-record.ts';
import { Bills } from '../../../../../club/billing/bills.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { PlaceCard } from '../../../../../widgets/place-card/place-card.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

/** The bills that the member has still to pay, and those whose payment the club checks. */
@Component({
  selector: 'club-bills-section',
  imports: [HomeSection, PlaceCard],
  template: `
    <club-home-section heading="Billing" [filled]="bills()?.length">
      <ul class="list">
        @for (bill of bills(); track bill.Key) {
          <li>
            <club-place-card
              [when]="bill.Date.split(' ')"
              [who]="bill.MemberName"
              [what]="[bill.SelectedBillType]"
              [payment]="stateOf(bill)"
              [isOff]="bill.IsPaid !== 'Due'"
              (click)="gotoDetailsBilling(bill)"
            />
          </li>
        }
      </ul>
    </club-home-section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BillsSection {
  private readonly navigation = inject(Navigation);
  private readonly member = inject(HomeRecords).member;

  protected readonly stateOf = billState;
  protected readonly bills = toSignal(
    this.member ? inject(Bills).open(this.member).pipe(keepLast()) : EMPTY,
  );

  protected gotoDetailsBilling(bill: OpenBill): void {
    void this.navigation.main.push('BillingPage', { Bill: bill });
  }
}
