import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';
import type { Form } from '../../services/forms/form.ts';

/**
 * Sends a page's form, by its one button that isn't `type="button"` or by the Enter key, and shows
 * on that button that it is under way: `<form [clubForm]="form">`.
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
