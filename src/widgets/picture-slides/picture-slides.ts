import { Component, input } from '@angular/core';
import { Picture } from '../picture/picture.ts';
import { Slide } from '../slides/slide.ts';
import { Slides } from '../slides/slides.ts';

/** Shows pictures of the club one after the other, and changes them by itself. */
@Component({
  selector: 'club-picture-slides',
  imports: [Picture, Slide, Slides],
  template: `
    @if (pictures().length) {
      <club-slides [advanceAfter]="advanceAfter()" [loops]="true">
        @for (picture of pictures(); track $index) {
          <club-slide>
            <club-picture
              [of]="picture"
              [attr.role]="label() && 'img'"
              [attr.aria-label]="label()"
            />
          </club-slide>
        }
      </club-slides>
    }
  `,
  styles: `
    :host {
      --below: 0px;
      display: block;
    }

    club-picture {
      border-radius: var(--radius);
      aspect-ratio: var(--shape, 16 / 9);
    }
  `,
})
export class PictureSlides {
  readonly pictures = input.required<readonly string[]>();
  /** Describes the pictures to screen readers. Leave it empty if they are only decoration. */
  readonly label = input('');
  /** Milliseconds. */
  readonly advanceAfter = input(5000);
}
