import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  untracked,
  viewChild,
} from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { Navigation } from '../../services/navigation/navigation.ts';
import { PageStack } from '../../services/navigation/page-stack.ts';
import { PageVisits } from '../../services/navigation/page-visits.ts';
import { Stacks, type StackPlace } from '../../services/navigation/stacks.ts';

/** Shows a stack of pages. The pages on it get this stack and its navigation by injection. */
@Component({
  selector: 'club-page-stack',
  imports: [IonNav],
  providers: [PageStack, Navigation],
  template: `
    <ion-nav
      #pages
      [attr.id]="place() === 'root' ? 'ion-view-container-root' : null"
      [swipeGesture]="place() === 'tab' ? false : undefined"
    />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PageStackView {
  readonly place = input.required<StackPlace>();
  /** Registry name of the stack's only page, once it is known. Another name replaces all its pages. */
  readonly first = input<string>();
  readonly parameters = input<object>({});

  readonly stack = inject(PageStack);
  private readonly pages = viewChild.required('pages', { read: ElementRef });

  constructor() {
    const stacks = inject(Stacks);
    inject(PageVisits); // it must have seen every page open
    afterNextRender(() => {
      this.stack.shownBy(this.pages().nativeElement as HTMLIonNavElement);
      stacks.opened(this.stack, this.place());
    });
    effect(() => {
      const first = this.first();
      if (first) void this.stack.setRootNamed(first, untracked(this.parameters));
    });
    inject(DestroyRef).onDestroy(() => stacks.closed(this.stack));
  }
}
