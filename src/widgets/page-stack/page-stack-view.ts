import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { IonNav } from '@ionic/angular/ion-nav';
import { defer, filter, retry, switchMap } from 'rxjs';
import { Navigation } from '../../services/navigation/navigation.ts';
import { PageLoader } from '../../services/navigation/page-loader.ts';
import { PageStack } from '../../services/navigation/page-stack.ts';
import { PageVisits } from '../../services/navigation/page-visits.ts';
import { Stacks, type StackPlace } from '../../services/navigation/stacks.ts';

/** Nobody can tap for the first page again, so its code is asked for until it comes. */
const NEXT_TRY = 3000;

/** Shows a stack of pages. The pages on it get this stack and its navigation by injection. */
@Component({
  selector: 'club-page-stack',
  imports: [IonNav],
  providers: [PageStack, Navigation],
  template: `
    <ion-nav
      #pages
      [attr.id]="place() === 'root' ? 'ion-view-container-root' : null"
      (ionNavWillChange)="stack.changes()"
      (ionNavDidChange)="stack.changed()"
    />
  `,
  styles: `
    :host {
      display: contents;
    }

    /* What lies under it can be tapped until the first page covers it. */
    ion-nav:empty {
      pointer-events: none;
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
    const loader = inject(PageLoader);
    toObservable(this.first)
      .pipe(
        filter((name) => name !== undefined),
        switchMap((name) =>
          defer(() => loader.load(name, this.parameters())).pipe(retry({ delay: NEXT_TRY })),
        ),
        filter((page) => page !== undefined),
        takeUntilDestroyed(),
      )
      .subscribe((page) => void this.stack.showOnly(page));
    inject(DestroyRef).onDestroy(() => stacks.closed(this.stack));
  }
}
