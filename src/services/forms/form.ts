import {
  afterNextRender,
  ElementRef,
  EnvironmentInjector,
  inject,
  isSignal,
  linkedSignal,
  signal,
  untracked,
  type WritableSignal,
} from '@angular/core';
import { firstValueFrom, timer } from 'rxjs';
import { CLUB_UNREACHABLE } from '../cloud/fresh-records.ts';
import { Overlays } from '../overlays/overlays.ts';
import { oneAtATime } from '../taps/one-at-a-time.ts';
import { type Check, firstError, type FormError } from './checks.ts';

/** Milliseconds after a successful submit in which further taps are ignored. */
const DOUBLE_TAP_GUARD = 1000;

/** Used in a template as `<club-field label="Email" [field]="form.fields.email" />`. */
export interface FormField<Value = string> {
  readonly value: WritableSignal<Value>;
  /** The message of a failed check. It's cleared when the value changes. */
  readonly error: WritableSignal<string | undefined>;
}

export type FormFields<Entered> = {
  readonly [Field in keyof Entered]: FormField<Entered[Field]>;
};

/**
 * What became of a form.
 * - "stopped": the member has said no to a question, or has already seen a message. A payment may
 *   still have gone through.
 * - "error": something is wrong that only showed while sending. The form shows the message.
 */
export type SubmitResult<Field extends PropertyKey = never> =
  { readonly kind: 'sent' } | { readonly kind: 'stopped' } | FormError<Field>;

export const sent = { kind: 'sent' } as const satisfies SubmitResult;
export const stopped = { kind: 'stopped' } as const satisfies SubmitResult;

export interface FormOptions<Entered, Field extends PropertyKey = keyof Entered> {
  /**
   * Runs when the form first shows, so the page's parameters are known. A field that follows other
   * data needs a signal, such as `untilEdited(…)`.
   */
  readonly initialValues: () => {
    readonly [Name in keyof Entered]: Entered[Name] | WritableSignal<Entered[Name]>;
  };
  /** Corrects what was entered, for example its spaces. The fields then show the result. */
  readonly tidy?: (entered: Entered) => Entered;
  readonly checks?: (entered: Entered) => readonly Check<Field>[];
  /** Runs after all checks have passed. */
  readonly send: (entered: Entered) => Promise<SubmitResult<Field>>;
  /** The text of a loader that shows during the checks and `send`. */
  readonly loader?: string;
  /** Milliseconds for which the toast with an error shows. */
  readonly errorDuration?: number;
}

/** Created with `injectForm`. */
class Form<Entered extends object> {
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Not the page's own injector, because an error can arrive after the page has closed. */
  private readonly injector = inject(EnvironmentInjector);
  private readonly overlays = inject(Overlays);
  private readonly options: FormOptions<Entered>;
  private cachedFields?: FormFields<Entered>;

  private readonly sending = signal(false);
  readonly isSending = this.sending.asReadonly();

  constructor(options: FormOptions<Entered>) {
    this.options = options;
  }

  get fields(): FormFields<Entered> {
    return (this.cachedFields ??= untracked(() => fieldsOf(this.options.initialValues())));
  }

  /** Sends what was entered. If something is wrong, shows it in a toast and beside its field. */
  readonly submit = oneAtATime(async () => {
    this.sending.set(true);
    this.overlays.hideErrors();
    const result = await this.checkAndSend().catch((failure: unknown): SubmitResult => {
      console.error('The form was not sent', failure);
      return { kind: 'error', message: CLUB_UNREACHABLE };
    });
    this.sending.set(false);
    if (result.kind === 'error') this.showError(result);
    if (result.kind === 'sent') await firstValueFrom(timer(DOUBLE_TAP_GUARD));
  });

  /**
   * Shows the initial values again. Call this after `send` has succeeded if the page stays open.
   * Otherwise, a second tap would send the same details again.
   */
  clear(): void {
    this.show(untracked(() => valuesOf(fieldsOf(this.options.initialValues()))));
  }

  private async checkAndSend(): Promise<SubmitResult<keyof Entered>> {
    const { checks, loader, send } = this.options;
    const entered = this.tidied();
    const work = async () => (await firstError(checks?.(entered) ?? [])) ?? send(entered);
    return loader === undefined ? work() : this.overlays.withLoader(loader, work);
  }

  private tidied(): Entered {
    const entered = valuesOf(this.fields);
    const values = this.options.tidy?.(entered) ?? entered;
    this.show(values);
    return values;
  }

  private show(values: Entered): void {
    for (const field in this.fields) this.fields[field].value.set(values[field]);
  }

  private showError({
    field,
    message,
    duration = this.options.errorDuration ?? 2500,
    closeButton,
  }: FormError<keyof Entered>): void {
    this.overlays.toast(message, { kind: 'error', duration, closeButton });
    for (const { error } of Object.values<FormField<unknown>>(this.fields)) error.set(undefined);
    if (field === undefined) return;
    this.fields[field].error.set(message);
    afterNextRender(() => this.page.querySelector<HTMLElement>('[aria-invalid="true"]')?.focus(), {
      injector: this.injector,
    });
  }
}

export type { Form };

/** Creates a form for the calling page. In the template, `[clubForm]` connects it to a `<form>`. */
export function injectForm<Entered extends object>(options: FormOptions<Entered>): Form<Entered> {
  return new Form(options);
}

function fieldsOf<Entered extends object>(
  initialValues: ReturnType<FormOptions<Entered>['initialValues']>,
): FormFields<Entered> {
  const entries = Object.entries(initialValues).map(([field, initial]) => {
    const value = isSignal(initial) ? initial : signal(initial);
    const error = linkedSignal({ source: value, computation: () => undefined });
    return [field, { value, error }];
  });
  return Object.fromEntries(entries) as FormFields<Entered>;
}

function valuesOf<Entered extends object>(fields: FormFields<Entered>): Entered {
  const values = Object.entries<FormField<unknown>>(fields).map(([field, { value }]) => [
    field,
    value(),
  ]);
  return Object.fromEntries(values) as Entered;
}
