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
import { NO_ANSWER } from '../cloud/present-records.ts';
import { Overlays } from '../overlays/overlays.ts';
import { oneAtATime } from '../taps/one-at-a-time.ts';
import { type Check, type Fault, firstFault } from './checks.ts';

/** For so long after a success, taps on the button still belong to the one that was answered. */
const IMPATIENCE = 1000;

/** One field of a form: `<club-field label="Email" [entry]="form.entries.email" />`. */
export interface Entry<Value = string> {
  readonly value: WritableSignal<Value>;
  /** What is wrong with the value, until it changes. */
  readonly error: WritableSignal<string | undefined>;
}

export type Entries<Entered> = {
  readonly [Field in keyof Entered]: Entry<Entered[Field]>;
};

/** A fault that showed only now, or false when the member has thought better of it. */
export type Sent<Field extends PropertyKey> = Fault<Field> | false | undefined | void;

export interface FormPlan<Entered, Field extends PropertyKey = keyof Entered> {
  /**
   * What the fields hold when the form first shows, when the page knows its parameters. A field that
   * follows something else comes as a signal of its own.
   */
  readonly start: () => {
    readonly [Name in keyof Entered]: Entered[Name] | WritableSignal<Entered[Name]>;
  };
  /** Puts in order what was entered, which the fields then show. */
  readonly tidy?: (entered: Entered) => Entered;
  readonly checks?: (entered: Entered) => readonly Check<Field>[];
  /** Does what the form is for, once every check holds. */
  readonly send: (entered: Entered) => Promise<Sent<Field>>;
  /** Covers the page with this text meanwhile. */
  readonly loader?: string;
  /** Milliseconds for which a fault shows over the page. */
  readonly faultTime?: number;
}

/** What a member fills in and sends. A page makes its own with `injectForm`. */
class Form<Entered extends object> {
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(EnvironmentInjector); // outlives the page, as an answer may
  private readonly overlays = inject(Overlays);
  private readonly plan: FormPlan<Entered>;
  private made?: Entries<Entered>;

  private readonly sending = signal(false);
  readonly isSending = this.sending.asReadonly();

  constructor(plan: FormPlan<Entered>) {
    this.plan = plan;
  }

  get entries(): Entries<Entered> {
    return (this.made ??= untracked(() => entriesOf(this.plan.start())));
  }

  /** Tells what is wrong with what was entered, beside its field too, or sends it. */
  readonly submit = oneAtATime(async () => {
    this.sending.set(true);
    this.overlays.hideErrors();
    const fault = await this.checkAndSend().catch((failure: unknown): Sent<keyof Entered> => {
      console.error('The form was not sent', failure);
      return { message: NO_ANSWER };
    });
    this.sending.set(false);
    if (fault) this.tell(fault);
    else if (fault !== false) await firstValueFrom(timer(IMPATIENCE));
  });

  private async checkAndSend(): Promise<Sent<keyof Entered>> {
    const { checks, loader, send } = this.plan;
    const entered = this.tidied();
    const work = async () => (await firstFault(checks?.(entered) ?? [])) ?? send(entered);
    return loader === undefined ? work() : this.overlays.during(loader, work);
  }

  private tidied(): Entered {
    const entered = valuesOf(this.entries);
    const tidy = this.plan.tidy?.(entered) ?? entered;
    for (const field in this.entries) this.entries[field].value.set(tidy[field]);
    return tidy;
  }

  private tell({
    field,
    message,
    duration = this.plan.faultTime ?? 2500,
    closeButton,
  }: Fault<keyof Entered>): void {
    this.overlays.toast(message, { kind: 'error', duration, closeButton });
    for (const { error } of Object.values<Entry<unknown>>(this.entries)) error.set(undefined);
    if (field === undefined) return;
    this.entries[field].error.set(message);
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
export function injectForm<Entered extends object>(plan: FormPlan<Entered>): Form<Entered> {
  return new Form(plan);
}

function entriesOf<Entered extends object>(
  start: ReturnType<FormPlan<Entered>['start']>,
): Entries<Entered> {
  const entries = Object.entries(start).map(([field, held]) => {
    const value = isSignal(held) ? held : signal(held);
    const error = linkedSignal({ source: value, computation: () => undefined });
    return [field, { value, error }];
  });
  return Object.fromEntries(entries) as Entries<Entered>;
}

function valuesOf<Entered extends object>(entries: Entries<Entered>): Entered {
  const values = Object.entries<Entry<unknown>>(entries).map(([field, { value }]) => [
    field,
    value(),
  ]);
  return Object.fromEntries(values) as Entered;
}
