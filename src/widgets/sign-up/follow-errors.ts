import { afterRenderEffect, ElementRef, inject, type Signal } from '@angular/core';

/** Takes the member to the field that is wrong, wherever on the calling page it lies. */
export function followErrors(errors: Signal<object>): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  afterRenderEffect(() => {
    if (Object.keys(errors()).length === 0) return;
    page.querySelector<HTMLElement>('[aria-invalid="true"]')?.focus();
  });
}
