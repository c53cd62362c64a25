import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { Bills, type OpenBill } from '../../../../../club/billing/bills.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { Icon } from '../../../../../widgets/icon/icon.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

/** The bills that the member has still to pay, and those whose payment the club checks. */
@Component({
  selector: 'club-bills-section',
  imports: [HomeSection, Icon],
  template: `
    <club-home-section heading="Billing" [filled]="bills()?.length">
      <ul class="strip">
        @for (bill of bills(); track bill.Key) {
          <li>
            <button
              type="button"
              class="card"
              [disabled]="bill.IsPaid !== 'Due'"
              (click)="gotoDetailsBilling(bill)"
            >
              <b><club-icon name="person" /> {{ bill.MemberName }}</b>
              <span>{{ bill.SelectedBillType }}</span>
              <span class="sub">{{ bill.Date }}</span>
            </button>
          </li>
        }
      </ul>
    </club-home-section>
  `,
  styleUrl: '../../strip.css',
  styles: `
    .strip {
      --in-view: 1.5;
      --widest: 18rem;
    }

    .strip:has(> :nth-child(2)) {
      overscroll-behavior-x: contain;
    }

    .card > * {
      display: flex;
      gap: 6px;
      align-items: center;
    }

    .card b {
      margin-bottom: 4px;
      font-weight: 600;
    }

    club-icon {
      width: 1.125rem;
      color: var(--ink-soft);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BillsSection {
  private readonly navigation = inject(Navigation);
  private readonly member = inject(HomeRecords).member;

  protected readonly bills = toSignal(
    this.member ? inject(Bills).open(this.member).pipe(keepLast()) : EMPTY,
  );

  protected gotoDetailsBilling(bill: OpenBill): void {
    void this.navigation.main.push('BillingPage', { Bill: bill });
  }
}
