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
import { NO_ANSWER } from '../cloud/fresh-records.ts';
import { Overlays } from '../overlays/overlays.ts';
import { oneAtATime } from '../taps/one-at-a-time.ts';
import { type Check, firstError, type FormError } from './checks.ts';

/** For so long after a success, taps on the button still belong to the one that was answered. */
const IMPATIENCE = 1000;

/** One field of a form: `<club-field label="Email" [field]="form.fields.email" />`. */
export interface FormField<Value = string> {
  readonly value: WritableSignal<Value>;
  /** What is wrong with the value, until it changes. */
  readonly error: WritableSignal<string | undefined>;
}

export type FormFields<Entered> = {
  readonly [Field in keyof Entered]: FormField<Entered[Field]>;
};

/** A fault that showed only now, or false when the member has thought better of it. */
export type SubmitResult<Field extends PropertyKey> = FormError<Field> | false | undefined | void;

export interface FormOptions<Entered, Field extends PropertyKey = keyof Entered> {
  /**
   * What the fields hold when the form first shows, when the page knows its parameters. A field that
   * follows something else comes as a signal of its own.
   */
  readonly initialValues: () => {
    readonly [Name in keyof Entered]: Entered[Name] | WritableSignal<Entered[Name]>;
  };
  /** Puts in order what was entered, which the fields then show. */
  readonly tidy?: (entered: Entered) => Entered;
  readonly checks?: (entered: Entered) => readonly Check<Field>[];
  /** Does what the form is for, once every check holds. */
  readonly send: (entered: Entered) => Promise<SubmitResult<Field>>;
  /** Covers the page with this text meanwhile. */
  readonly loader?: string;
  /** Milliseconds for which a fault shows over the page. */
  readonly errorDuration?: number;
}

/** What a member fills in and sends. A page makes its own with `injectForm`. */
class Form<Entered extends object> {
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(EnvironmentInjector); // outlives the page, as an answer may
  private readonly overlays = inject(Overlays);
  private readonly options: FormOptions<Entered>;
  private made?: FormFields<Entered>;

  private readonly sending = signal(false);
  readonly isSending = this.sending.asReadonly();

  constructor(options: FormOptions<Entered>) {
    this.options = options;
  }

  get fields(): FormFields<Entered> {
    return (this.made ??= untracked(() => fieldsOf(this.options.initialValues())));
  }

  /** Tells what is wrong with what was entered, beside its field too, or sends it. */
  readonly submit = oneAtATime(async () => {
    this.sending.set(true);
    this.overlays.hideErrors();
    const error = await this.checkAndSend().catch(
      (failure: unknown): SubmitResult<keyof Entered> => {
        console.error('The form was not sent', failure);
        return { message: NO_ANSWER };
      },
    );
    this.sending.set(false);
    if (error) this.tell(error);
    else if (error !== false) await firstValueFrom(timer(IMPATIENCE));
  });

  private async checkAndSend(): Promise<SubmitResult<keyof Entered>> {
    const { checks, loader, send } = this.options;
    const entered = this.tidied();
    const work = async () => (await firstError(checks?.(entered) ?? [])) ?? send(entered);
    return loader === undefined ? work() : this.overlays.withLoader(loader, work);
  }

  private tidied(): Entered {
    const entered = valuesOf(this.fields);
    const tidy = this.options.tidy?.(entered) ?? entered;
    for (const field in this.fields) this.fields[field].value.set(tidy[field]);
    return tidy;
  }

  private tell({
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

/**
 * A form of the calling page: its fields, the table of what must hold of them, and what happens with
 * what was entered.
 */
export function injectForm<Entered extends object>(options: FormOptions<Entered>): Form<Entered> {
  return new Form(options);
}

function fieldsOf<Entered extends object>(
  initialValues: ReturnType<FormOptions<Entered>['initialValues']>,
): FormFields<Entered> {
  const entries = Object.entries(initialValues).map(([field, held]) => {
    const value = isSignal(held) ? held : signal(held);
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
