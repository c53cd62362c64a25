import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, contentChild, input, TemplateRef, viewChild } from '@angular/core';
import type { SharedStory, SocialApp } from '../../phone/social-share.ts';
import { Icon } from '../icon/icon.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { PageHeader } from '../page-header/page-header.ts';
import { ShareSheet } from '../share/share-sheet.ts';
import { Slide } from '../slides/slide.ts';
import { Slides } from '../slides/slides.ts';

/**
 * A page that shows one story at a time. Members swipe between the stories, and can share the
 * visible one. The component's content is the template for a story. It gets the story's index.
 */
@Component({
  selector: 'club-story-slides',
  imports: [Icon, ListStatus, NgTemplateOutlet, PageHeader, ShareSheet, Slide, Slides],
  templateUrl: './story-slides.html',
  styleUrl: './story-slides.css',
})
export class StorySlides {
  readonly heading = input.required<string>();
  readonly stories = input.required<readonly { readonly $key: string }[]>();
  /** The text of the button for the next story. */
  readonly nextLabel = input.required<string>();
  /** The heading if there are no stories. */
  readonly emptyHeading = input.required<string>();
  /** Returns what to share of the visible story with an app. */
  readonly shared = input.required<(app: SocialApp) => SharedStory | undefined>();

  protected readonly template =
    contentChild.required<TemplateRef<{ $implicit: number }>>(TemplateRef);
  private readonly slides = viewChild(Slides);
  /** The index of the visible story. */
  readonly index = computed(() => this.slides()?.slideIndex() ?? 0);
}
