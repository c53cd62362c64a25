/*
 * Turns the bills held in the shared lower-section records into a list of cards, and a tap on a
 * card opens the page for its bill. Until the bills have a value, `filled` is undefined, whereas
 * an empty list gives 0. A bill whose `IsPaid` is anything but `Due` gets a disabled card.
 */
import { Component, inject } from '@angular/core';
import { billState, type OpenBill } from '../../../../../club/billing/bill-record.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { PlaceCard } from '../../../../../widgets/place-card/place-card.ts';
import { HomeSection } from '../../home-section.ts';
import { LowerSectionRecords } from '../../lower-section-records.ts';

/** Bills that the member still has to pay, and those whose payment the club is checking. */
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
              [isDisabled]="bill.IsPaid !== 'Due'"
              (click)="gotoDetailsBilling(bill)"
            />
          </li>
        }
      </ul>
    </club-home-section>
  `,
})
export class BillsSection {
  private readonly navigation = inject(Navigation);
  /**
   * A template can call members of its class but not imported functions, so the function is held
   * in a field.
   */
  protected readonly stateOf = billState;
  protected readonly bills = inject(LowerSectionRecords).bills;

  protected gotoDetailsBilling(bill: OpenBill): void {
    // The page gets the whole bill, not just its key.
    void this.navigation.pushOverTabs('BillingPage', { Bill: bill });
  }
}
