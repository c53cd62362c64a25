import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';
import type { Form } from '../../services/forms/form.ts';

/**
 * Connects a form: `<form [clubForm]="form">`. Its submit button and the Enter key send it. The
 * button shows when sending is in progress.
 */
@Directive({
  selector: 'form[clubForm]',
  host: { novalidate: '', '(submit)': 'submit($event)' },
})
export class ClubForm {
  readonly clubForm = input.required<Pick<Form<object>, 'submit' | 'isSending'>>();

  constructor() {
    const form = inject<ElementRef<HTMLFormElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      const { isSending, submit } = this.clubForm();
      const button = form.querySelector('button:not([type="button"])');
      button?.setAttribute('aria-busy', `${isSending()}`);
      button?.setAttribute('aria-disabled', `${submit.isRunning()}`);
    });
  }

  protected submit(event: Event): void {
    event.preventDefault();
    void this.clubForm().submit();
  }
}
