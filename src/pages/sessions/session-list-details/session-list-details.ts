import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Session } from '../../../club/session/session-record.ts';
import { richComments } from '../../../club/session/session-texts.ts';
import { CommonService } from '../../../services/common-service.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** What a club's menu can show of one session, for reading only. */
@Component({
  selector: 'club-session-list-details',
  imports: [Amount, EmptyList, PageFooter, PageHeader],
  templateUrl: './session-list-details.html',
  styleUrl: './session-list-details.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SessionListDetails {
  readonly sessionInfo = input<Session>();
  /** The opener's list item, which closes with this page. */
  readonly slidingItem = input<{ close(): unknown }>();

  private readonly common = inject(CommonService);
  private readonly navigation = inject(Navigation);

  protected readonly comments = computed(() => richComments(this.sessionInfo() ?? {}));

  /** "5/3/2021" */
  protected setDate(date: string | number | undefined): string {
    return date ? this.common.convertToDDMMYYY(date) : '';
  }

  protected cancelSessionDetails(): void {
    this.slidingItem()?.close();
    void this.navigation.pop();
  }
}
