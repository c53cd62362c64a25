import { inject, Injectable, Injector } from '@angular/core';
import { defer, finalize, NEVER, type Observable, switchMap, timer } from 'rxjs';
import { loadCode, ReloadRequired } from './load-code.ts';
import { Loaders } from './loaders.ts';
import { hideErrors, showToast, type ToastOptions } from './toasts.ts';

/** Milliseconds after which the loader of a read disappears, even if the read hasn't ended. */
const READ_TIMEOUT = 10_000;

/** Milliseconds before slow work shows a loader. Without one, people would tap again. */
const LOADER_DELAY = 500;

/** Milliseconds in which a new question ignores taps: a double tap would open it and answer it. */
const DOUBLE_TAP_GUARD = 300;

export interface Answer<Choice> {
  readonly text: string;
  readonly choice: Choice;
}

export interface Question<Choice> {
  readonly title: string;
  readonly message?: string;
  /** From left to right. The last one is what most members want. */
  readonly answers: readonly Answer<Choice>[];
  /** Set this if the last answer removes or cancels something. It's shown as a warning then. */
  readonly removes?: boolean;
  /** Set this if the back button and taps outside must not close it. */
  readonly mustAnswer?: boolean;
  /** Closes the question when it no longer applies. */
  readonly closeSignal?: AbortSignal;
}

/** What the app shows above its pages: toasts, loaders and questions. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly injector = inject(Injector);
  private readonly loaders = new Loaders();
  /** The texts of the open questions. */
  private readonly openQuestions = new Set<string>();
  private blockingCount = 0;

  /** A success hides the errors of the tries before it. */
  toast(text: string, options?: ToastOptions): void {
    showToast(text, options);
  }

  /**
   * Shows that a page or a question hasn't opened. Its code couldn't be downloaded, or it threw an
   * error.
   */
  reportFailure(name: string, failure: unknown): void {
    if (failure instanceof ReloadRequired) return;
    console.error(`"${name}" did not open`, failure);
    this.toast("We couldn't load this page. Please check your connection and try again.", {
      kind: 'error',
    });
  }

  /** For a new attempt, and for a success without a toast of its own. */
  hideErrors(): void {
    hideErrors();
  }

  /** Shows a loader while the work runs. Nothing else can be tapped until it ends. */
  async withLoader<T>(text: string, work: () => Promise<T>): Promise<T> {
    const hide = this.showLoader(text);
    try {
      return await work();
    } finally {
      hide();
    }
  }

  /**
   * For work such as a payment, which the member must not leave and repeat in another way. The
   * loader stays even while the phone is offline.
   */
  async withBlockingLoader<T>(text: string, work: () => Promise<T>): Promise<T> {
    this.blockingCount++;
    try {
      return await this.withLoader(text, work);
    } finally {
      this.blockingCount--;
    }
  }

  /**
   * Shows a loader until the read has ended. Offline, a read never ends. The loader then disappears
   * after a while, so that the member can leave the page.
   */
  withLoaderWhileReading<T>(text: string, read: Observable<T>): Observable<T> {
    return defer(() => {
      const hide = this.showLoader(text);
      const timeout = timer(READ_TIMEOUT).subscribe(hide);
      return read.pipe(
        finalize(() => {
          timeout.unsubscribe();
          hide();
        }),
      );
    });
  }

  /** For work that only takes long on a bad connection. Shows a loader only then. */
  async withLoaderIfSlow<T>(work: Promise<T>): Promise<T> {
    const loader = timer(LOADER_DELAY)
      .pipe(switchMap(() => this.withLoaderWhileReading('Please wait', NEVER)))
      .subscribe();
    try {
      return await work;
    } finally {
      loader.unsubscribe();
    }
  }

  /** For a loader that is hidden elsewhere, by calling the returned function. */
  showLoader(text: string): () => void {
    return this.loaders.show(text);
  }

  /**
   * Shows a toast until the returned function is called. It hides the loaders, because the member
   * may want to keep reading while it shows. Only the loader of `withBlockingLoader` stays.
   */
  showPersistentToast(text: string): () => void {
    const resumeLoaders = this.blockingCount ? () => {} : this.loaders.suspend();
    const hide = showToast(text, { kind: 'info', duration: Infinity });
    return () => {
      hide();
      resumeLoaders();
    };
  }

  /** Asks "No" or "Yes". If the member closes the question without an answer, that means no. */
  async confirm(title: string, message: string, { removes = false } = {}): Promise<boolean> {
    const answers = [
      { text: 'No', choice: false },
      { text: 'Yes', choice: true },
    ];
    return (await this.choose({ title, message, answers, removes })) ?? false;
  }

  /**
   * Returns what the member chose. It's undefined if the question was closed without an answer or
   * couldn't be shown, or if the same question is already open, as after a double tap.
   */
  async choose<Choice>(question: Question<Choice>): Promise<Choice | undefined> {
    const { button } = await this.ask(question);
    return question.answers[button]?.choice;
  }

  /**
   * Shows a list of options. Returns the one that the member picked, and undefined after "Cancel".
   */
  async pick<Choice>(
    title: string,
    options: readonly Answer<Choice>[],
  ): Promise<Choice | undefined> {
    const answers = ['Cancel', 'OK'].map((text) => ({ text, choice: text }));
    const { button, picked } = await this.ask({ title, answers }, options);
    return button === 1 && picked !== undefined ? options[picked]?.choice : undefined;
  }

  /** Returns the indexes of the tapped button and of the picked option. */
  private async ask(
    question: Question<unknown>,
    options: readonly Answer<unknown>[] = [],
  ): Promise<{ readonly button: number; readonly picked?: number }> {
    const { title, message = '', answers, removes, mustAnswer, closeSignal } = question;
    const questionText = `${title} ${message}`;
    if (closeSignal?.aborted || this.openQuestions.has(questionText)) return { button: NaN };
    this.openQuestions.add(questionText);
    const resumeLoaders = this.loaders.suspend();
    try {
      const { AlertController } = await loadCode(() => import('@ionic/angular/alert-controller'));
      const alert = await this.injector.get(AlertController).create({
        header: title,
        message,
        cssClass: `question too-early ${removes ? 'removal' : ''}`,
        backdropDismiss: !mustAnswer,
        inputs: options.map(({ text }, index) => ({ type: 'radio', label: text, value: index })),
        buttons: answers.map(({ text }, index) => ({ text, role: `${index}` })),
      });
      // Called after the dismissal, this would never resolve (Ionic 9.0).
      const answered = alert.onWillDismiss();
      await alert.present();
      setTimeout(() => alert.classList.remove('too-early'), DOUBLE_TAP_GUARD);
      const withdraw = () => void alert.dismiss();
      if (closeSignal?.aborted) withdraw();
      closeSignal?.addEventListener('abort', withdraw, { once: true });
      const { role, data } = await answered;
      return { button: Number(role), picked: (data as { values?: number } | undefined)?.values };
    } catch (failure) {
      this.reportFailure(title, failure);
      return { button: NaN };
    } finally {
      this.openQuestions.delete(questionText);
      resumeLoaders();
    }
  }
}
