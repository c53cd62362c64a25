import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Fits a field's height to its text in browsers without `field-sizing`: Safari before 26.2 and
 * Firefox before 152. The field's styles need `field-sizing: content` for all others.
 */
@Directive({ selector: 'textarea[clubFitToText]' })
export class FitToText {
  /** The text in the field. */
  readonly clubFitToText = input.required<string>();

  constructor() {
    const field = inject<ElementRef<HTMLTextAreaElement>>(ElementRef).nativeElement;
    if ('fieldSizing' in field.style) return;
    afterRenderEffect(() => {
      this.clubFitToText();
      field.style.height = 'auto'; // otherwise, the field would never shrink
      const hidden = field.scrollHeight - field.clientHeight;
      const height = parseFloat(getComputedStyle(field).height);
      field.style.height = `${height + hidden}px`;
    });
  }
}
