import { Component, computed, inject, linkedSignal } from '@angular/core';
import { matchesSearch } from '../../../club/help/faq-entry.ts';
import { Faq } from '../../../club/help/faq.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Field } from '../../../widgets/field/field.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Frequently asked questions. A tap on one shows its answer. */
@Component({
  selector: 'club-help-support',
  imports: [Field, Icon, ListStatus, PageHeader],
  templateUrl: './help-support.html',
  styleUrl: './help-support.css',
})
export class HelpSupportPage {
  private readonly faq = inject(Faq);
  private readonly member = inject(SignedInMember).person;

  protected readonly entries = liveRead(() => this.member() && this.faq.ofClub());
  /**
   * The search text, which any change by the club resets. All entries then show again, although the
   * field keeps its text.
   */
  protected readonly searchText = linkedSignal({ source: this.entries, computation: () => '' });
  /** The template only hides the others, so that an open one stays open. */
  protected readonly found = computed(() =>
    (this.entries() ?? []).filter((entry) => matchesSearch(entry, this.searchText())),
  );
}
