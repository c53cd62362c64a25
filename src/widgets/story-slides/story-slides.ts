import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChild,
  input,
  TemplateRef,
  viewChild,
} from '@angular/core';
import type { SharedStory, SocialApp } from '../../phone/social-share.ts';
import { Icon } from '../icon/icon.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { PageHeader } from '../page-header/page-header.ts';
import { ShareSheet } from '../share/share-sheet.ts';
import { Slide } from '../slides/slide.ts';
import { Slides } from '../slides/slides.ts';

/**
 * A page of stories: one in full, the others a swipe away, and the one on the screen to be shared.
 * Its content is the template of a story, which gets the story's place.
 */
@Component({
  selector: 'club-story-slides',
  imports: [Icon, ListStatus, NgTemplateOutlet, PageHeader, ShareSheet, Slide, Slides],
  templateUrl: './story-slides.html',
  styleUrl: './story-slides.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StorySlides {
  readonly heading = input.required<string>();
  readonly stories = input.required<readonly { readonly $key: string }[]>();
  /** What the button to the next one says. */
  readonly more = input.required<string>();
  /** What stands in place of the stories where there are none. */
  readonly none = input.required<string>();
  /** What an app gets of the story on the screen. */
  readonly shared = input.required<(app: SocialApp) => SharedStory | undefined>();

  protected readonly template =
    contentChild.required<TemplateRef<{ $implicit: number }>>(TemplateRef);
  private readonly slides = viewChild(Slides);
  /** Of the story on the screen. */
  readonly index = computed(() => this.slides()?.slideIndex() ?? 0);
}
