import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal } from '@angular/core';
import { Faq } from '../../../club/help/faq.ts';
import { asks } from '../../../club/help/faq-entry.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { Field } from '../../../widgets/field/field.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** What members often ask, each question with its answer to unfold. */
@Component({
  selector: 'club-help-support',
  imports: [EmptyList, Field, Icon, PageHeader],
  templateUrl: './help-support.html',
  styleUrl: './help-support.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HelpSupportPage {
  private readonly faq = inject(Faq);
  private readonly member = inject(SignedInMember).person;

  protected readonly entries = liveRead(() => this.member() && this.faq.ofClub());
  /** What the shown entries were chosen by. After a change by the club all of them show again. */
  protected readonly sought = linkedSignal({ source: this.entries, computation: () => '' });
  /** The others are only hidden, so that an open one stays open. */
  protected readonly found = computed(() =>
    (this.entries() ?? []).filter((entry) => asks(entry, this.sought())),
  );
}
