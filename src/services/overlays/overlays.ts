import { inject, Injectable, Injector } from '@angular/core';
import { defer, finalize, NEVER, type Observable, switchMap, timer } from 'rxjs';
import { Loaders } from './loaders.ts';
import { hideErrors, showToast, type ToastOptions } from './toasts.ts';

/** The longest that a loader covers the page for a read. */
const PATIENCE = 10_000;

/** Who has waited for so long after a tap would tap again. */
const MOMENT = 500;

/** A question that has just opened takes no taps for so long: they were for what opened it. */
const SECOND_TAP = 300;

export interface Answer<Choice> {
  readonly text: string;
  readonly choice: Choice;
}

export interface Question<Choice> {
  readonly title: string;
  readonly message?: string;
  /** From left to right; the last one is what most members want. */
  readonly answers: readonly Answer<Choice>[];
  /** Whether the last answer takes something away: it is not in the friendly colour then. */
  readonly removes?: boolean;
  /** Only an answer closes it, no tap beside it and no back button. */
  readonly mustAnswer?: boolean;
  /** Closes the question when there is nothing to ask any more. */
  readonly withdrawn?: AbortSignal;
}

/** What lies over the pages for a moment: toasts, loaders and questions. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly injector = inject(Injector);
  private readonly loaders = new Loaders();
  /** The questions that are open, by their words. */
  private readonly asked = new Set<string>();
  /** How much work runs that nobody may leave. */
  private binding = 0;

  /** A success hides the errors of the tries before it. */
  toast(text: string, options?: ToastOptions): void {
    showToast(text, options);
  }

  /** For a new try, and for a success that shows by itself. */
  hideErrors(): void {
    hideErrors();
  }

  /** Shows a loader while the work runs. Nothing else can be tapped meanwhile. */
  async withLoader<T>(text: string, work: () => Promise<T>): Promise<T> {
    const hide = this.showLoader(text);
    try {
      return await work();
    } finally {
      hide();
    }
  }

  /**
   * The same for work that nobody may leave and do in another way meanwhile, such as a payment: the
   * loader stays also without a connection.
   */
  async withBlockingLoader<T>(text: string, work: () => Promise<T>): Promise<T> {
    this.binding++;
    try {
      return await this.withLoader(text, work);
    } finally {
      this.binding--;
    }
  }

  /**
   * Shows a loader until the read has ended. Without a connection it doesn't, so that the loader
   * goes after a while and the page can be left.
   */
  withLoaderWhileReading<T>(text: string, read: Observable<T>): Observable<T> {
    return defer(() => {
      const hide = this.showLoader(text);
      const patience = timer(PATIENCE).subscribe(hide);
      return read.pipe(
        finalize(() => {
          patience.unsubscribe();
          hide();
        }),
      );
    });
  }

  /** For what is there at once but on a bad connection: only then it shows a loader. */
  async withLoaderIfSlow<T>(work: Promise<T>): Promise<T> {
    const loader = timer(MOMENT)
      .pipe(switchMap(() => this.withLoaderWhileReading('Please wait', NEVER)))
      .subscribe();
    try {
      return await work;
    } finally {
      loader.unsubscribe();
    }
  }

  /** For a loader that ends elsewhere; gives the way to hide it. */
  showLoader(text: string): () => void {
    return this.loaders.show(text);
  }

  /**
   * Shows a line that stays until it is hidden by the function given back. Loaders make way for it:
   * what it tells can last, and the member may go on reading, but for work that nobody may leave.
   */
  showPersistentToast(text: string): () => void {
    const loadersReturn = this.binding ? () => {} : this.loaders.makeWay();
    const hide = showToast(text, { kind: 'info', duration: Infinity });
    return () => {
      hide();
      loadersReturn();
    };
  }

  /** Asks "No" or "Yes". Closed without an answer, it means no. */
  async confirm(title: string, message: string, { removes = false } = {}): Promise<boolean> {
    const answers = [
      { text: 'No', choice: false },
      { text: 'Yes', choice: true },
    ];
    return (await this.choose({ title, message, answers, removes })) ?? false;
  }

  /**
   * Gives the member's choice, or none when the question was closed without an answer. A second tap
   * on what asks a question doesn't ask it again, and gives none.
   */
  async choose<Choice>(question: Question<Choice>): Promise<Choice | undefined> {
    const { button } = await this.ask(question);
    return question.answers[button]?.choice;
  }

  /** Gives the one of several that the member has picked; none after "Cancel". */
  async pick<Choice>(
    title: string,
    options: readonly Answer<Choice>[],
  ): Promise<Choice | undefined> {
    const answers = ['Cancel', 'OK'].map((text) => ({ text, choice: text }));
    const { button, picked } = await this.ask({ title, answers }, options);
    return button === 1 && picked !== undefined ? options[picked]?.choice : undefined;
  }

  /** Gives the places of the button that was tapped and of the option that was picked. */
  private async ask(
    question: Question<unknown>,
    options: readonly Answer<unknown>[] = [],
  ): Promise<{ readonly button: number; readonly picked?: number }> {
    const { title, message = '', answers, removes, mustAnswer, withdrawn } = question;
    const words = `${title} ${message}`;
    if (withdrawn?.aborted || this.asked.has(words)) return { button: NaN };
    this.asked.add(words);
    const loadersReturn = this.loaders.makeWay();
    try {
      const { AlertController } = await import('@ionic/angular/alert-controller');
      const alert = await this.injector.get(AlertController).create({
        header: title,
        message,
        cssClass: `question too-early ${removes ? 'removal' : ''}`,
        backdropDismiss: !mustAnswer,
        inputs: options.map(({ text }, index) => ({ type: 'radio', label: text, value: index })),
        buttons: answers.map(({ text }, index) => ({ text, role: `${index}` })),
      });
      // Asked after the dismissal, this would never resolve.
      const answered = alert.onWillDismiss();
      await alert.present();
      setTimeout(() => alert.classList.remove('too-early'), SECOND_TAP);
      const withdraw = () => void alert.dismiss();
      if (withdrawn?.aborted) withdraw();
      withdrawn?.addEventListener('abort', withdraw, { once: true });
      const { role, data } = await answered;
      return { button: Number(role), picked: (data as { values?: number } | undefined)?.values };
    } finally {
      this.asked.delete(words);
      loadersReturn();
    }
  }
}
