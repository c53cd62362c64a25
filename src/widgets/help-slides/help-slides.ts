import { Component, computed, input, output } from '@angular/core';
import { exitButtonTexts, type HelpConfig } from '../../club/help/walkthrough.ts';
import { Picture } from '../picture/picture.ts';
import { Slide } from '../slides/slide.ts';
import { Slides } from '../slides/slides.ts';

/** The club's help slides, with buttons for the previous and the next one. */
@Component({
  selector: 'club-help-slides',
  imports: [Picture, Slide, Slides],
  templateUrl: './help-slides.html',
  styleUrl: './help-slides.css',
})
export class HelpSlides {
  readonly slideData = input.required<readonly HelpConfig[]>();
  /** Whether the slides have a button that emits `skip`. */
  readonly canSkip = input(false);
  readonly skip = output();

  protected readonly exits = computed(() => exitButtonTexts(this.slideData()));
}
