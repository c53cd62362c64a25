import { Component } from '@angular/core';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';

/** A preview of a form for messages. Its buttons do nothing yet. */
@Component({
  selector: 'club-message-notification',
  imports: [PageHeader, TextArea],
  template: `
    <club-page-header heading="Notification Message" />
    <main>
      <club-text-area label="Notification Message" />
    </main>
    <div class="footer">
      <button type="button" class="button secondary">Cancel</button>
      <button type="button" class="button">Send</button>
    </div>
  `,
})
export class MessageNotification {}
