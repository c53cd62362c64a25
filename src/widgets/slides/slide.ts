import { Component, ElementRef, inject } from '@angular/core';

/** One slide in `<club-slides>`. It scrolls if its content is too long. */
@Component({
  selector: 'club-slide',
  host: { tabindex: '-1' },
  template: `<ng-content />`,
  styles: `
    :host {
      display: block;
      flex: 0 0 100%;
      overflow: hidden auto;
      outline: none;
      scroll-snap-align: start;
      scroll-snap-stop: always;
    }
  `,
})
export class Slide {
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
}
