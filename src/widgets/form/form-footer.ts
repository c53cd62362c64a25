import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { ClubForm } from './club-form.ts';

/** The footer of a page with a form: `<club-form-footer send="Save" (cancelled)="…" />`. */
@Component({
  selector: 'club-form-footer',
  host: { class: 'footer' },
  template: `
    <button
      type="button"
      class="button secondary"
      [disabled]="form.clubForm().isSending()"
      (click)="cancelled.emit()"
    >
      Cancel
    </button>
    <button class="button" [disabled]="disabled()">{{ send() }}</button>
  `,
})
export class FormFooter {
  /** The text of the submit button. */
  readonly send = input.required<string>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly cancelled = output();

  protected readonly form = inject(ClubForm);
}
