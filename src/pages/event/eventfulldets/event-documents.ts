/*
 * Shows the texts of an event's policies and a button for each entry whose file type is known.
 * kindOf decides whether an entry gets a button, and with which icon and name. A tap checks the
 * address, hands it to the phone and reports the outcome in a toast. Buttons are numbered by their
 * position among the entries, so an entry without a button leaves a gap in the numbers.
 */
import { Component, inject, input } from '@angular/core';
import type { EventPolicies } from '../../../club/event/event-details.ts';
import type { EventDocument } from '../../../club/event/event-record.ts';
import { ExternalLinks } from '../../../phone/external-links.ts';
import { safeWebUrl } from '../../../phone/safe-web-url.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { Markup } from '../../../widgets/markup/markup.ts';

/** The terms of an event and its documents, which open outside the app. */
@Component({
  selector: 'club-event-documents',
  imports: [Icon, Markup],
  template: `
    <h2>Additional Documents</h2>
    @if (of().title; as title) {
      <p>
        <b>{{ title }}</b>
      </p>
    }
    @if (of().description; as description) {
      <p [clubMarkup]="description"></p>
    }
    <ul>
      @for (document of of().documents; track $index) {
        <li>
          @if (kindOf(document); as kind) {
            <button
              type="button"
              class="icon-button round"
              [attr.aria-label]="kind.name + ' ' + ($index + 1)"
              (click)="viewDocument(document)"
            >
              <club-icon [name]="kind.icon" />
            </button>
          }
        </li>
      }
    </ul>
  `,
  styles: `
    b {
      font-weight: 600;
    }

    ul {
      display: flex;
      flex-wrap: wrap;
      gap: 10px;
      margin: 0 0 var(--gap);
      padding: 0;
      list-style: none;
    }
  `,
})
export class EventDocuments {
  readonly of = input.required<EventPolicies>();

  private readonly externalLinks = inject(ExternalLinks);
  private readonly overlays = inject(Overlays);

  /** Undefined for entries that aren't documents. */
  protected kindOf({ FileType }: EventDocument) {
    // The file type comes from a stored record, so it is turned into text first. Lower case makes
    // "PDF" and "pdf" the same.
    switch (asText(FileType).toLowerCase()) {
      case 'pdf':
        return { icon: 'note', name: 'PDF' } as const;
      case 'jpg':
      case 'jpeg':
        return { icon: 'picture', name: 'Picture' } as const;
      default:
        // The template tests this result, so the entry keeps its list item but has no button.
        return undefined;
    }
  }

  protected viewDocument({ DownloadUrl }: EventDocument): void {
    // An address such as "javascript:1" gives undefined. The phone is then not asked to open
    // anything, and the member sees the same error as when the phone can't open the file.
    const address = safeWebUrl(DownloadUrl);
    const isOpened = address !== undefined && this.externalLinks.open(address);
    this.overlays.toast(isOpened ? 'File opened' : 'File open failed', {
      kind: isOpened ? 'success' : 'error',
      duration: 2500,
    });
  }
}
