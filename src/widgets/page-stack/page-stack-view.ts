import {
  afterNextRender,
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
import { type StackLevel, Stacks } from '../../services/navigation/stacks.ts';

/** Milliseconds between attempts to load the first page. The member can't retry that with a tap. */
const RETRY_DELAY = 3000;

/** Shows a stack of pages. Each page injects this stack and a `Navigation` of its own. */
@Component({
  selector: 'club-page-stack',
  imports: [IonNav],
  providers: [PageStack],
  template: `
    <!-- Ionic hides the element with this id from screen readers while an overlay is open. -->
    <ion-nav
      #pages
      [attr.id]="level() === 'root' ? 'ion-view-container-root' : null"
      (ionNavWillChange)="stack.onWillChange()"
      (ionNavDidChange)="stack.onDidChange()"
    />
  `,
  styles: `
    :host {
      display: contents;
    }

    /* Lets taps through to what is below until the first page covers it. */
    ion-nav:empty {
      pointer-events: none;
    }
  `,
})
export class PageStackView {
  readonly level = input.required<StackLevel>();
  /** Registry name of the first page. Undefined until it's known. A new name replaces all pages. */
  readonly first = input<string>();
  readonly parameters = input<object>({});

  readonly stack = inject(PageStack);
  private readonly pages = viewChild.required('pages', { read: ElementRef });

  constructor() {
    const stacks = inject(Stacks);
    inject(PageVisits); // must exist before the first page opens
    afterNextRender(() => {
      this.stack.attach(this.pages().nativeElement as HTMLIonNavElement, [Navigation]);
      stacks.register(this.stack, this.level());
    });
    const loader = inject(PageLoader);
    toObservable(this.first)
      .pipe(
        filter((name) => name !== undefined),
        switchMap((name) =>
          defer(() => loader.load(name, this.parameters())).pipe(retry({ delay: RETRY_DELAY })),
        ),
        filter((page) => page !== undefined),
        takeUntilDestroyed(),
      )
      .subscribe((page) => void this.stack.showOnly(page));
    inject(DestroyRef).onDestroy(() => stacks.unregister(this.stack));
  }
}
