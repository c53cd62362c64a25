/*
 * Prepares the session it is given for display, and closes itself on request. Both inputs are
 * optional: without a session the comments are made from an empty object, and without a list item
 * only the page closes. It reads nothing about the session from the database itself.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Session } from '../../../club/session/session-record.ts';
import { commentsAsHtml } from '../../../club/session/session-texts.ts';
import { CommonService } from '../../../services/common-service.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { Markup } from '../../../widgets/markup/markup.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** Shows one session without any actions. Clubs can add this page to their menu. */
@Component({
  selector: 'club-session-list-details',
  imports: [Amount, ListStatus, Markup, PageHeader, ShortcutBar],
  templateUrl: './session-list-details.html',
  styleUrl: './session-list-details.css',
})
export class SessionListDetails {
  readonly sessionInfo = input<Session>();
  /** The list item that opened this page. It closes together with the page. */
  readonly slidingItem = input<{ close(): unknown }>();

  private readonly common = inject(CommonService);
  private readonly navigation = inject(Navigation);

  protected readonly comments = computed(() => commentsAsHtml(this.sessionInfo() ?? {}));

  /** "5/3/2021" */
  protected setDate(date: string | number | undefined): string {
    // Gives no leading zeros, whatever the name of the helper suggests: '2027-03-05' becomes
    // '5/3/2027'. A missing date gives an empty text, and the helper is not called.
    return date ? this.common.convertToDDMMYYY(date) : '';
  }

  protected cancelSessionDetails(): void {
    // Optional, because a page opened from the menu has no list item. The item is closed before
    // the page, an order that the test of this page checks.
    this.slidingItem()?.close();
    void this.navigation.pop();
  }
}
