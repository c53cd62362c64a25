/*
 * Shows the terms in a dialog, as text, as an embedded page or as both, and reports the answer
 * through two outputs. It saves nothing itself, so the parent has to record an agreement.
 */
import { Component, computed, DestroyRef, inject, input, output } from '@angular/core';
import type { Terms } from '../../../../club/parent-club/parent-club.ts';
import { termsContent } from '../../../../club/parent-club/terms.ts';
import { keepSpareEntries } from '../../../../phone/back-button.ts';
import { SafeFrameUrls } from '../../../../phone/safe-frame-urls.ts';
import { PageDialog } from '../../../../widgets/page-dialog/page-dialog.ts';

/** The club's terms to read and agree to. */
@Component({
  selector: 'club-terms-panel',
  imports: [PageDialog],
  template: `
    <club-page-dialog
      [heading]="terms().Title ?? ''"
      [closesOnTap]="false"
      (closed)="postponed.emit()"
    >
      <div class="terms" tabindex="0">
        @if (content().text; as text) {
          <p>{{ text }}</p>
        }
        @if (page(); as page) {
          <iframe
            sandbox="allow-scripts allow-same-origin allow-popups"
            [src]="page"
            [title]="terms().Title ?? ''"
          ></iframe>
        }
      </div>
      <div class="answers">
        <button type="button" class="button secondary" (click)="postponed.emit()">
          {{ terms().Button1Text || 'Review later' }}
        </button>
        <button type="button" class="button" (click)="agreed.emit()">
          {{ terms().Button2Text || 'I agree' }}
        </button>
      </div>
    </club-page-dialog>
  `,
  styleUrl: './terms-panel.css',
})
export class TermsPanel {
  readonly terms = input.required<Terms>();
  readonly agreed = output();
  /**
   * Emitted by the first button and also when the dialog closes, so leaving without an answer
   * doesn't count as agreement.
   */
  readonly postponed = output();

  private readonly frameUrls = inject(SafeFrameUrls);
  protected readonly content = computed(() => termsContent(this.terms()));
  /**
   * As a computed signal, this keeps its value until the content changes, so change detection
   * doesn't hand the frame a new URL each time.
   */
  protected readonly page = computed(() => this.frameUrls.allow(this.content().page));

  /**
   * `keepSpareEntries` runs right here. The function that it returns runs when the panel is
   * destroyed.
   */
  constructor() {
    // The member can follow links inside the terms.
    inject(DestroyRef).onDestroy(keepSpareEntries());
  }
}
