import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import { listedPrice } from '../../../club/session/listed-price.ts';
import { Amount } from '../../../widgets/amount/amount.ts';

/** When a session is, what it is and what it costs this member. */
@Component({
  selector: 'club-session-row',
  imports: [Amount],
  host: { class: 'card row', role: 'listitem' },
  templateUrl: './session-row.html',
  styleUrl: './session-row.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SessionRow {
  readonly session = input.required<ListedSession>();
  readonly opened = output();
  readonly coachOpened = output();

  private readonly user = inject(SignedInMember).user;

  protected readonly days = computed(() => this.session().Days.replaceAll(',', ' '));
  protected readonly group = computed(() => {
    const { sessionActivityCategoryName, SessionActivitySubcategoryName } = this.session();
    return [sessionActivityCategoryName, SessionActivitySubcategoryName]
      .filter(Boolean)
      .join(' / ');
  });
  protected readonly price = computed(() =>
    listedPrice(this.session(), { IsEnable: this.user()?.IsEnable === true }),
  );
}
